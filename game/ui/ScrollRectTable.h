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
class ScrollRectTable : public Component {
 public:
  RECORD(ScrollRectTable)

  FIELD(cell, std::string);  // the template of its cells, which all have one size
  FIELD(unit, int) = 1;      // cells side by side
  FIELD(spacing, Vec2);

  Signal<int, const Ref<SceneObject>&> onRender, onRelease;

  // How many there are. All that is seen is shown anew; the place is kept as far as it still exists.
  void SetData(int count);
  int Count() const { return count_; }
  // Puts this one first in the view. 2.5 is halfway between two.
  void SetIndex(float index);
  float Index() const;
  Ref<SceneObject> CellAt(int index) const;  // none if it isn't seen

  void OnWake() override;
  void OnEnable() override { Update(); }

 private:
  float RowLength();     // with the space behind it
  float Passed() const;  // how much of the list lies before the view
  Ref<SceneObject> Take();
  void Release(int index, const Ref<SceneObject>& cell);
  void Update();
  void Place(SceneObject& cell, int index) const;

  Ref<ScrollView> view_;
  Axis axis_ = Axis::Y;
  int count_ = 0;
  Vec2 cellSize_;
  std::map<int, Ref<SceneObject>> shown_;
  std::vector<Ref<SceneObject>> free_;
};

}  // namespace larkmoor
