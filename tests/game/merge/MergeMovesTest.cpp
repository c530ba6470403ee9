#include <doctest/doctest.h>

#include "game/core/Registry.h"
#include "game/merge/board/BoardKind.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "tests/game/merge/SampleBoard.h"

using namespace larkmoor;
using Drop = MergeMoves::Drop;

TEST_CASE_FIXTURE(SampleBoard, "what a drop does depends on both items and their states") {
  const struct {
    int held;
    Status heldState;
    int target;
    Status targetState;
    Drop drop;
    int leftBehind, onTarget;
  } cases[] = {
      {Soap, Status::open, NoItem, Status::open, Drop::Swap, NoItem, Soap},
      {Soap, Status::open, Brush, Status::open, Drop::Swap, Brush, Soap},
      {Soap, Status::open, Soap, Status::open, Drop::Merge, NoItem, Brush},
      {Soap, Status::open, Soap, Status::locked, Drop::Merge, NoItem, Brush},
      {Soap, Status::open, Soap, Status::box, Drop::Home, Soap, Soap},
      {Soap, Status::open, Soap, Status::bubble, Drop::Home, Soap, Soap},
      {Soap, Status::open, Brush, Status::locked, Drop::Home, Soap, Brush},
      {Soap, Status::locked, NoItem, Status::open, Drop::Home, Soap, NoItem},
      {Soap, Status::bubble, Soap, Status::open, Drop::Home, Soap, Soap},
      {Soap, Status::bubble, Brush, Status::open, Drop::Swap, Brush, Soap},
      {Tub, Status::open, Tub, Status::open, Drop::Home, Tub, Tub},
      {Wildcard, Status::open, Soap, Status::open, Drop::Wildcard, NoItem, Brush},
      {Wildcard, Status::open, Soap, Status::locked, Drop::Home, Wildcard, Soap},
      {Wildcard, Status::open, Mirror, Status::open, Drop::Home, Wildcard, Mirror},  // its level is too high
      {Wildcard, Status::open, Cart, Status::open, Drop::Home, Wildcard, Cart},
      {Wildcard, Status::bubble, Soap, Status::open, Drop::Swap, Soap, Wildcard},
  };
  for (const auto& c : cases) {
    CAPTURE(&c - cases);
    Put(0, c.held, c.heldState);
    Put(7, c.target, c.targetState);
    CHECK(merge.moves.Make(0, 7) == c.drop);
    CHECK(At(0) == c.leftBehind);
    CHECK(At(7) == c.onTarget);
    if (c.drop == Drop::Merge) CHECK(merge.Cell(7).Is(Status::open));
  }
  CHECK(merge.moves.Make(7, 60) == Drop::Home);
  CHECK(merge.counters.GetMergeCount() == 3);
}

TEST_CASE_FIXTURE(SampleBoard, "a merge opens the boxes that touch it, not those across the board's edge") {
  for (int index : {0, 9, 12, 20}) Put(index, Tub, Status::box);
  Put(1, Tips, Status::box);  // the tables let it out without a web
  Put(21, Chest, Status(-2));
  Put(10, Soap);
  Put(30, Soap);
  merge.moves.Make(30, 10);
  CHECK(merge.Cell(0).Is(Status::locked));
  CHECK(merge.Cell(20).Is(Status::locked));
  CHECK(merge.Cell(1).Is(Status::open));
  CHECK(merge.Cell(21).Is(Status::time));
  CHECK(merge.Cell(9).Is(Status::box));
  CHECK(merge.Cell(12).Is(Status::box));
}

TEST_CASE_FIXTURE(SampleBoard, "bubbles keep their limits, and experience comes in their place") {
  const auto bonus = [&] {
    Put(0, Brush);
    Put(1, Brush);
    merge.moves.Make(1, 0);
    return *merge.TakeBoardItem(1)->id;
  };
  CHECK(bonus() == Mirror);
  CHECK(bonus() == Note);  // too soon
  Pass(30);
  CHECK(bonus() == Mirror);
  Pass(30);
  CHECK(bonus() == Note);  // two of a kind in a day
  Pass(86400);
  for (int index : {50, 51, 52}) Put(index, Soap, Status::bubble);
  CHECK(bonus() == Note);
  merge.RemoveBoardItem(50);
  CHECK(bonus() == Mirror);
}

TEST_CASE_FIXTURE(SampleBoard, "a bubble bursts after a minute, not counting videos, unless it is paid for") {
  Put(0, Soap, Status::bubble);
  Put(1, Soap, Status::bubble);
  Pass(25);
  merge.bubbles.PauseAllCdTime();
  Pass(300);
  merge.Refresh();  // the game was ended during the video
  Pass(34);
  CHECK(merge.bubbles.GetBubbleLeftCdTime(0).left == 1);
  CHECK(merge.actions.SpeedUp(1, Payment::Balance));
  Pass(1);
  CHECK(At(0) == Tips);
  CHECK(At(1) == Soap);
  CHECK(Diamonds() == 5);
}

TEST_CASE_FIXTURE(SampleBoard, "merged chests lack what was taken out of them, but are never empty") {
  for (const auto& [taken, left] : {std::pair{0, 4}, {1, 2}, {2, 1}}) {
    for (int index : {0, 1}) {
      Put(index, Chest);
      merge.Cell(index).record->productCount = taken;
    }
    merge.moves.Make(0, 1);
    CHECK(Charges(1) == left);
  }
}

TEST_CASE_FIXTURE(SampleBoard, "another kind of board has its own size, rewards and ways to combine") {
  static struct : BoardKind {
    Layout FirstLayout() const override { return {3, 2, {{Soap}, {Tub}}}; }
    StorageMergeBoard* Stored() const override { return HotelSave().hotelActivityData->activityBoard.Find("bath"); }
    StorageMergeBoard& Enter() override { return HotelSave().hotelActivityData->activityBoard.GetOrAdd("bath"); }
    Demands Wanted() const override { return {}; }
    bool Needs(int target, int held) const override { return target == Tub && held == Soap; }
    bool Takes(const MergeCell&, int) const override { return true; }
    void Deliver(int, int held) override { MergeManager::Instance().RemoveBoardItem(held); }
  } bath;
  auto& kinds = Registered<BoardKindEntry>();
  kinds.insert(kinds.begin(), {BoardType::plumbing, &bath});

  merge.RefreshBoard(BoardType::plumbing);
  CHECK(merge.GetBoardCount() == 6);
  CHECK(merge.moves.Make(0, 1) == Drop::Deliver);
  CHECK(merge.bag.Store(1).reason == MergeAnswer::Impossible);
  merge.AddRewardItem(Soap, 2);
  CHECK(merge.rewards.GetRewardCount() == 0);

  bath.Stored()->Clear();
  CHECK(At(0) == Soap);  // laid out anew
  merge.Refresh();
  CHECK(merge.rewards.GetRewardCount() == 2);
  kinds.erase(kinds.begin());
}
