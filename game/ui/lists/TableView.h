#pragma once
#include <functional>

#include "engine/animation/Tween.h"
#include "game/ui/ScrollRectTable.h"

namespace larkmoor {

// A component of a row that wants to know when the row changes its place.
class TableViewCell : public Component {
 public:
  virtual void OnMove(int /*from*/, int /*to*/, float /*seconds*/) {}  // on the stand-in that flies there
  virtual void ShowComplete() {}                                       // on the row in its new place
};

// A table of one column whose rows may differ and can overtake each other, such as a ranking: the shared piece
// RankTable. It is filled as any ScrollRectTable is, by onRender.
class TableView : public ScrollRectTable {
 public:
  RECORD(TableView, ScrollRectTable)

  // Both may be left out: then each row is the template `cell`, and as long as that.
  std::function<float(int index)> sizeOfIndex;
  std::function<std::string(int index)> templateOfIndex;
  Signal<> onStopMove;

  void ReloadData(int count);  // keeps the place
  void CenterOn(int index);    // as far as the list's ends allow

  // While the table moves by itself, players can't scroll it. Each callback comes exactly once.
  void ScrollToTargetIndex(int index, Ease ease, float seconds, Callback<> then = {});
  // Lifts the row as it looks now and carries it to its new place, where all rows are shown anew.
  void MoveCellToTargetIndex(int from, int to, Callback<> then = {});

  bool ScrollEnable() const { return view_->Enabled(); }
  void SetScrollEnable(bool enable);

  void OnWake() override;

 private:
  float RowStart(int row) override;
  std::string TemplateOf(int index) const override { return templateOfIndex ? templateOfIndex(index) : cell; }
  float Centering(int index);
  Tween Glide(int index, float seconds);
  void Begin(Tween move, Callback<> then);
  void NoticeStop();

  std::vector<float> starts_;
  Tween move_;
  float lastPassed_ = 0;
  bool moving_ = false;
};

}  // namespace larkmoor
