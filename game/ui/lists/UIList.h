/*
 * Keeps typed values beside a table and draws each through the owner's function. The table is told
 * just their number; render_ looks up the value, and whether its row is selected, as a cell is
 * drawn.
 */
#pragma once
#include <vector>

#include "game/ui/ScrollRectTable.h"

namespace larkmoor {

// Values of any type in a table, of which one may be selected:
//
//   UIList<Friend> friends_{table, [](SceneObject& cell, const Friend& who, bool selected) { ... }};
//   friends_.SetDatas(model.Friends());
template <class D>
class UIList {
 public:
  using Bind = std::function<void(SceneObject& cell, const D& data, bool selected)>;

  UIList(Ref<ScrollRectTable> table, Bind bind) : table_(std::move(table)), bind_(std::move(bind)) {
    table_->onRender.Add(render_);
  }
  UIList(const UIList&) = delete;
  // render_ holds `this`, so it must leave the table's signal before the list goes; copying is
  // forbidden for the same reason.
  ~UIList() {
    if (table_) table_->onRender.Remove(render_);
  }

  void SetDatas(std::vector<D> datas) {
    datas_ = std::move(datas);
    ApplyData();
  }
  void AddDataRange(const std::vector<D>& more) {
    datas_.insert(datas_.end(), more.begin(), more.end());
    ApplyData();
  }
  void ClearDatas() { SetDatas({}); }
  void ApplyData() { table_->SetData(int(datas_.size())); }
  void ScrollTo(int index) { table_->SetIndex(float(index)); }

  void Select(int index) {  // -1: none
    // The exchange stores the new selection before either row is drawn: from 2 to 5, row 2 is
    // drawn unselected and row 5 selected.
    for (const int changed : {std::exchange(selected_, index), index}) {
      if (const auto cell = table_->CellAt(changed)) render_(changed, cell);
    }
  }
  // -1 becomes a huge size_t and fails the test like an index past the end. The pointer is good
  // until the values change.
  const D* GetSelectedData() const { return size_t(selected_) < datas_.size() ? &datas_[size_t(selected_)] : nullptr; }

 private:
  Ref<ScrollRectTable> table_;
  Bind bind_;
  std::vector<D> datas_;
  int selected_ = -1;
  Callback<int, const Ref<SceneObject>&> render_ = [this](int index, const Ref<SceneObject>& cell) {
    bind_(*cell, datas_[size_t(index)], index == selected_);
  };
};

}  // namespace larkmoor
