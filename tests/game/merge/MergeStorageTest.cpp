/*
 * Checks what orders, sales, the bag and the reward list do to stored items. A case changes the
 * state with Put, Pass or the managers behind merge, then reads it back through At, Coins, Left
 * and Charges. The expected numbers follow from the rows in SampleBoard, so a changed price or
 * amount there shifts them here.
 */
#include <doctest/doctest.h>

#include "game/shop/weekly_card/PrivilegeCardModel.h"
#include "tests/game/merge/SampleBoard.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(SampleBoard, "an order takes free items from the first cells, all or none") {
  Put(1, Soap, Status::locked);
  Put(2, Soap, Status::bubble);
  for (int index : {3, 7, 8, 9}) Put(index, Soap);
  REQUIRE(merge.bag.Store(9));
  // Only cells 3, 7 and 8 count: the locked soap, the bubble and the one in the bag can't be
  // spent, so 4 is too many.
  CHECK_FALSE(merge.Consume({{Soap, 4}}));
  CHECK_FALSE(merge.Consume({{Soap, 1}, {Brush, 1}}));
  CHECK(merge.Consume({{Soap, 2}}));
  CHECK(std::vector{At(1), At(2), At(3), At(7), At(8)} == std::vector{Soap, Soap, NoItem, NoItem, Soap});
}

TEST_CASE_FIXTURE(SampleBoard, "the best producer of a protected line can't be sold, nor its parts before it") {
  Put(3, Wheel);
  CHECK_FALSE(merge.actions.IsCanSold(3));
  Put(0, Cart);
  CHECK(merge.actions.IsCanSold(3));
  CHECK_FALSE(merge.actions.IsCanSold(0));
  Put(1, BigCart);
  // A bubble isn't owned yet, so cell 1 keeps its protection. Once cell 2 holds an open one as
  // well, either may go.
  Put(2, BigCart, Status::bubble);
  CHECK(merge.actions.IsCanSold(0));
  CHECK_FALSE(merge.actions.IsCanSold(1));
  Put(2, BigCart);
  CHECK(merge.actions.IsCanSold(1));
}

TEST_CASE_FIXTURE(SampleBoard, "a sale is taken back once, for its coins, onto a free cell and with its clock") {
  Put(0, Chest);
  merge.actions.StartClock(0);
  Pass(100);
  CHECK(merge.actions.Sell(0));
  CHECK(Coins() == 14);
  Put(0, Soap);

  HotelCoinModel::Instance().SetCoin(3);
  // The sale brought 4 coins, which 3 can't pay back. The refusal leaves the sale open to be
  // undone, and 9 coins then become 5.
  CHECK(merge.actions.Undo().reason == MergeAnswer::NoCoins);
  HotelCoinModel::Instance().SetCoin(9);
  CHECK(merge.actions.Undo().cell == 1);
  CHECK(merge.actions.Undo().reason == MergeAnswer::Impossible);
  CHECK(At(0) == Soap);
  // 300 seconds, less the 100 that passed before the sale.
  CHECK(Left(1) == 200);
  CHECK(Coins() == 5);
}

TEST_CASE_FIXTURE(SampleBoard, "the bag keeps items as they are, and grows by coins and by videos") {
  Put(5, Cart);
  Tap(5);
  Put(6, Soap);
  CHECK(merge.bag.Store(5));
  CHECK(merge.bag.Store(6).reason == MergeAnswer::BagFull);

  CHECK_FALSE(merge.bag.CountVideo());
  CHECK(merge.bag.CountVideo());
  CHECK_FALSE(merge.bag.CountVideo());  // one slot in a day
  // The second slot costs 6 of the 10 coins. Capacity 3 is the free slot, the one from two videos
  // and this one.
  CHECK(merge.bag.BuySlot());
  CHECK(merge.bag.BuySlot().reason == MergeAnswer::Impossible);
  CHECK(merge.bag.GetBagCapacity() == 3);
  CHECK(Coins() == 4);

  CHECK(merge.bag.UseBgItem(0).cell == 0);
  CHECK(Charges(0) == 1);
}

TEST_CASE_FIXTURE(SampleBoard, "what lies in the weekly card's pockets comes back when the card has run out") {
  PrivilegeCardModel::Instance().BuyWeeklyPrivilege();
  for (const int id : {Soap, Brush, Cart}) {
    Put(5, id);
    REQUIRE(merge.bag.Store(5));
  }
  merge.bag.FreeVipBagItems();
  // The one ordinary slot took the soap, and the others stay in the pockets while the card runs.
  CHECK(merge.bag.Items(MergeBag::Vip) == std::vector{Brush, Cart});
  Pass(7 * 86400);
  merge.bag.FreeVipBagItems();
  CHECK(merge.bag.Items(MergeBag::Vip).empty());
  CHECK(merge.rewards.GetRewardCount() == 2);
}

TEST_CASE_FIXTURE(SampleBoard, "a board and a bag of impossible size are put right, and lose nothing") {
  Put(3, Cart);
  for (const int width : {0, 100'000}) {
    merge.storageBoard().width = width;
    merge.storageBoard().bagCapacity = 100'000;
    merge.Refresh();
    CHECK(merge.GetBoardCount() == 60);
    CHECK(At(3) == Cart);
    CHECK(merge.bag.GetBagCapacity() == 4);
  }
}

TEST_CASE_FIXTURE(SampleBoard, "rewards wait for a cell, weighty lines first; retired items become coins") {
  for (int id : {Wildcard, Soap, Cart, Brush, Bee}) merge.AddRewardItem(id);
  // No item row has this id, so Refresh has to replace the last reward, the bee.
  merge.storageBoard().rewards[4].id = 39999;
  merge.Refresh();
  FillUp();
  CHECK(merge.rewards.Place().reason == MergeAnswer::BoardFull);
  std::vector<int> placed;
  while (merge.rewards.GetRewardCount() > 0) {
    merge.RemoveBoardItem(33);
    placed.push_back(At(merge.rewards.Place().cell));
  }
  CHECK(placed == std::vector{Cart, Soap, Brush, Wildcard, Tips});
}
