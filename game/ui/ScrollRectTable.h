#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/types/Record.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "game/core/Manager.h"

namespace larkmoor {

// A list of any length with cells only for what is seen of it: the shared piece Table.
//
//   table_->onRender.Set(this, &Ranking::ShowPlace);  // void ShowPlace(int index, const Ref<SceneObject>& cell)
//   table_->SetData(1000);
//
// A cell shows one index after the other: onRender must set all that differs between them.
class ScrollRectTable : public Component, public DragHandler {
 public:
  RECORD(ScrollRectTable)

  FIELD(cell, std::string);  // the template of its cells, which all have one size
  FIELD(unit, int) = 1;      // cells side by side
  FIELD(spacing, Vec2);
  FIELD(elastic, float) = 0.2f;  // how far past an end, in lengths of the view, counts as a pull

  Signal<int, const Ref<SceneObject>&> onRender, onRelease;
  Signal<> onDragFront, onDragBack;        // pulled past an end; once in a drag
  Signal<> onEndDragFront, onEndDragBack;  // let go there

  // How many there are. All that is seen is shown anew; the place is kept as far as it still exists.
  void SetData(int count);
  int Count() const { return count_; }
  // Puts this one first in the view. 2.5 is halfway between two.
  void SetIndex(float index);
  void NearIndex(float index);  // the same, but it glides there if that is near
  float Index();
  Ref<SceneObject> CellAt(int index) const;  // none if it isn't seen
  std::vector<int> ShownIndices() const;

  void OnWake() override;
  void OnEnable() override { Update(); }
  void OnBeginDrag(const PointerEvent&) override { toldOfPull_ = false; }
  void OnDrag(const PointerEvent&) override;
  void OnEndDrag(const PointerEvent&) override;

 protected:
  // For tables whose rows differ.
  virtual float RowStart(int row);  // from the beginning of the list; for the row behind the last one, too
  virtual std::string TemplateOf(int /*index*/) const { return cell; }

  float RowLength(int row) { return RowStart(row + 1) - RowStart(row); }  // with the space behind it
  float Seen() const;                                                     // the length of the view
  float Passed() const;                                                   // how much of the list lies before the view
  void SetPassed(float length);                                           // as far as the list's ends allow
  Vec2 PlaceOf(const SceneObject& cell, int index);

  Ref<ScrollView> view_;
  Axis axis_ = Axis::Y;

 private:
  struct Cell {
    Ref<SceneObject> object;
    std::string madeOf;
  };
  int Rows() const { return (count_ + unit - 1) / unit; }
  int RowAt(float distance);
  float DistanceTo(float index);
  Vec2 PositionAt(float passed) const;  // of the scroll view
  int Pull() const;                     // -1 past the front, 1 past the back
  Cell Take(const std::string& madeOf);
  void Release(int index, const Cell& cell);
  void Update();

  int count_ = 0;
  bool toldOfPull_ = false;
  Vec2 cellSize_;
  std::map<int, Cell> shown_;
  std::vector<Cell> free_;
};

}  // namespace larkmoor
