#include <doctest/doctest.h>

#include "game/merge/view/MergeBoardItem.h"
#include "tests/game/merge/ShownBoard.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(ShownBoard, "only a drag merges, and it reaches an equal item from just beside its cell") {
  Open();
  Run(1);
  REQUIRE(merge.Cell(14).Id() == merge.Cell(15).Id());
  const int id = merge.Cell(14).Id();
  const Vec2 edge = Point(14) + Vec2{36, 0};
  Tap(edge);
  Tap(edge);
  CHECK(Board().SelectIndex() == 14);
  CHECK(merge.Cell(15).Id() == id);

  mouse.Press(Point(14));
  Run(0.05f);
  mouse.Move(edge);
  Run(0.05f);
  mouse.Release(edge);
  Run(0.05f);
  CHECK(merge.Cell(15).Id() == id + 1);
  CHECK(Board().SelectIndex() == 15);
}

TEST_CASE_FIXTURE(ShownBoard, "a bubble that bursts in the hand ends the drag") {
  Open();
  Run(1);
  merge.RemoveBoardItem(25);
  mouse.Press(Point(27));
  Run(0.05f);
  mouse.Move(Point(25));
  Run(61);
  mouse.Release(Point(25));
  Run(0.5f);
  CHECK(merge.Cell(27).Id() == MergeIds::BurstBubble);
  CHECK_FALSE(merge.Cell(25));
}

TEST_CASE_FIXTURE(ShownBoard, "after fast taps and drags among flying things, the screen shows just what there is") {
  Open();
  Run(1);
  Random dice(5);
  const auto frames = [&](int most) { Run(float(dice.Int(1, most + 1)) / 60); };
  const auto around = [&](int index) { return Point(index) + Vec2{dice.Float(-40, 40), dice.Float(-40, 40)}; };
  const int errors = Log::Errors();
  for (int gesture = 0; gesture < 1500; ++gesture) {
    const std::vector<int> pair = merge.moves.FindTipsByType(dice.Chance(0.5f));
    const bool merges = !pair.empty() && dice.Chance(0.4f), taps = !merges && dice.Chance(0.6f);
    const int from = merges ? pair[1] : taps ? Board().FindOneProductItem() : int(dice.Int(0, 60));
    const Vec2 start = around(from), end = taps ? start : around(merges ? pair[0] : int(dice.Int(0, 60)));
    mouse.Press(start);
    frames(2);
    mouse.Move(end);
    if (dice.Chance(0.05f)) static_cast<void>(merge.Consume({{merge.Cell(from).Id(), 1 + taps * 99}}));
    if (merge.GetEmptBoardItemCount() < 2) merge.actions.Sell(int(dice.Int(0, 60)));
    frames(3);
    mouse.Release(end);
    frames(3);
  }
  Run(2);
  CHECK(merge.counters.GetMergeCount() > 50);
  CHECK(Log::Errors() == errors);
  CHECK(Board().Find("Main/Content")->ChildCount() == merge.GetStorBoardItemCount());
  for (const MergeCell& cell : merge.Cells()) {
    CAPTURE(cell.index);
    const Ref<MergeBoardItem> view = Board().GetGridByIndex(cell.index);
    REQUIRE(view);
    CHECK(view->Id() == cell.Id());
    CHECK(cell.Is(view->State()));
    CHECK((view->Object().Position() - Board().IndexToPos(cell.index)).Length() < 0.1f);
    CHECK(view->Object().Scale().x == doctest::Approx(1));
    CHECK(view->Object().Rotation() == doctest::Approx(0));
  }
}

// The first guides ask for the hinted pair each time, and expect these things to come of it.
TEST_CASE_FIXTURE(ShownBoard, "a new player's hints lead to a producer, and its first outputs to the first orders") {
  merge.ClearMerBoard();
  Open();
  const auto followHint = [&] {
    Board().hints.AutoTips(false);
    std::vector<int> pair = Board().hints.mergeTipList();
    REQUIRE(pair.size() == 2);
    if (!merge.IsOpen(pair[0])) std::swap(pair[0], pair[1]);
    Board().Drop(pair[0], pair[1]);
  };
  for (int i = 0; i < 3; ++i) followHint();
  const int producer = Board().FindOneProductItem();
  Board().OperateItem(producer);
  CHECK(merge.Consume({{31201, 1}}));
  for (int i = 0; i < 2; ++i) Board().OperateItem(producer);
  for (int i = 0; i < 2; ++i) followHint();
  CHECK(merge.IsEnoughCount({{31203, 1}}));
}
