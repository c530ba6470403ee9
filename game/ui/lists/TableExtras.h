#pragma once
#include "game/ui/ScrollRectTable.h"

// What a table can do besides. Each is a component beside it, in any combination:
//
//   Cards = RankTable cell=Card | ScrollView horizontal vertical=no | TablePages | TableArc radiusScale=2
namespace larkmoor {

// A drag turns one row on or back, like a page; a short one springs back.
class TablePages : public Component, public DragHandler {
 public:
  RECORD(TablePages)

  Signal<int> onPageChanged;
  int Page() const { return page_; }
  void TurnTo(int page);  // as far as there are any

  void OnBeginDrag(const PointerEvent&) override;
  void OnDrag(const PointerEvent&) override {}
  void OnEndDrag(const PointerEvent&) override;

 private:
  int page_ = 0;
  float dragFrom_ = 0;
};

// Fans the cells of a horizontal table out like a hand of cards.
class TableArc : public Component {
 public:
  RECORD(TableArc)

  FIELD(radiusScale, float) = 1;  // in widths of the table

  void OnLateUpdate() override;
};

// Watches which rows of a table of one column lie at the edges of its view.
class TableEdges : public Component {
 public:
  RECORD(TableEdges)

  struct Edge {
    int index = 0;
    float shown = 0;  // the share of it that is seen
  };
  // Both are told in each frame in which there are cells.
  Signal<Edge /*first*/, Edge /*last*/> onFading;
  // `nearness` is 1 in the middle of the view, and a half one view's length from there.
  Signal<int /*index*/, const Ref<SceneObject>&, float /*nearness*/> onCellMove;

  // While this row isn't seen in full, a copy of it waits at that edge, such as the player's own place in a ranking.
  // The table's onRender fills it: call this again when the row has changed. -1 is none.
  void Pin(int index);
  const Ref<SceneObject>& Pinned() const { return copy_; }

  void OnLateUpdate() override;

 private:
  void PlaceCopy(Edge first, Edge last);

  int pinned_ = -1;
  Ref<SceneObject> copy_;
};

}  // namespace larkmoor
