#include <doctest/doctest.h>

#include "game/sdk/network/ServerClock.h"
#include "tests/game/merge/SampleBoard.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(SampleBoard, "a tap that is refused costs nothing, not even the output that was due") {
  Put(12, Cart);
  HotelEnergyModel::Instance().SetEnergy(1);
  CHECK(merge.outputs.OperateItem(12).reason == MergeAnswer::NoEnergy);
  HotelEnergyModel::Instance().SetEnergy(4);
  Put(0, Bags);
  FillUp();
  CHECK(merge.outputs.OperateItem(12).reason == MergeAnswer::BoardFull);
  CHECK(merge.outputs.OperateItem(0).reason == MergeAnswer::BoardFull);
  CHECK(At(0) == Bags);

  for (int index : {2, 22, 59}) merge.RemoveBoardItem(index);
  CHECK(merge.outputs.OperateItem(12).cell == 2);
  CHECK(At(2) == Mirror);  // the line's preset
  CHECK(Tap(12) == Soap);
  CHECK(EnergyLeft() == 0);
  CHECK(merge.outputs.OperateItem(12).reason == MergeAnswer::Waiting);

  CHECK(Tap(0) == Soap);
  CHECK(At(0) == Tips);  // what the used-up one leaves behind
}

TEST_CASE_FIXTURE(SampleBoard, "an output that has been missing for too long comes next") {
  Put(0, Well);
  CHECK(std::vector{Tap(0), Tap(0), Tap(0)} == std::vector{Soap, Soap, Brush});
}

TEST_CASE_FIXTURE(SampleBoard, "a stored producer recharges quickly at first, then period by period up to its limit") {
  Put(0, Cart);
  Drain(0);
  CHECK(Left(0) == 120);
  Pass(120);
  CHECK(Charges(0) == 2);
  Drain(0);
  CHECK(Left(0) == 600);
  Pass(599);
  CHECK(Charges(0) == 0);
  Pass(601);
  CHECK(Charges(0) == 4);
  Pass(7 * 3600);
  CHECK(Charges(0) == 5);

  Pass(3000);  // while it is full, no period runs
  Tap(0);
  Pass(599);
  CHECK(Charges(0) == 4);
  Drain(0);
  CHECK(Left(0) == 120);  // after six hours
}

TEST_CASE_FIXTURE(SampleBoard, "a clock that is set to and fro gives nothing") {
  for (int id : {Cart, Well}) {
    Put(0, id);
    Drain(0);
    Pass(-7200);
    Pass(7200);
    CHECK(Charges(0) == 0);
    Pass(600);
    CHECK(Charges(0) > 0);
  }
}

TEST_CASE_FIXTURE(SampleBoard, "a speed-up refills at once, and the wait that was left counts for the next time") {
  Put(0, Well);
  CHECK(merge.actions.SpeedUp(0, Payment::Balance).reason == MergeAnswer::Impossible);
  Drain(0);
  Pass(500);
  CHECK(merge.actions.SpeedUp(0, Payment::Balance));
  CHECK(Charges(0) == 3);
  Drain(0);
  CHECK(Left(0) == 100);
  CHECK(merge.actions.SpeedUp(0, Payment::Balance).reason == MergeAnswer::NoDiamonds);
  CHECK(Diamonds() == 2);
  CHECK(Charges(0) == 0);
  Pass(100);
  CHECK(Charges(0) == 3);

  // After a double recharge, the next wait is a whole one.
  Drain(0);
  Pass(500);
  merge.Cell(0).record->rvDoubleRechargeLeftTime = 60;
  CHECK(merge.offers.Take(VideoOffers::DoubleRecharge, 0, Well));
  Drain(0);
  CHECK(Left(0) == 600);
}

TEST_CASE_FIXTURE(SampleBoard, "a video adds its charges to what is there if the wait ends behind it") {
  for (const auto& [id, charges] : {std::pair(Cart, 2 + 3), std::pair(Well, 3 + 3)}) {
    Put(0, id);
    Drain(0);
    world.clock.SetDeviceTime(world.clock.DeviceTime() + 600'000);
    CHECK(merge.actions.SpeedUp(0, Payment::Video));
    CHECK(Charges(0) == charges);
  }
}

TEST_CASE_FIXTURE(SampleBoard, "diamonds speed a producer up so many times a day") {
  Put(0, Cart);
  Drain(0);
  CHECK(merge.actions.SpeedUp(0, Payment::Balance));
  CHECK(merge.producers.GetLeftDiamondsSpeedCount(0) == 3);
  Pass(24 * 3600);
  CHECK(merge.producers.GetLeftDiamondsSpeedCount(0) == 4);
}

TEST_CASE_FIXTURE(SampleBoard, "a timed producer holds three outputs at most, and lets them out beside itself") {
  Put(0, Bee);
  FillUp();
  merge.RemoveBoardItem(59);
  Pass(59);
  CHECK(Left(0) == 1);
  Pass(600);
  CHECK(At(59) == NoItem);
  for (int round = 0; round < 2; ++round) {
    for (int index : {1, 10}) merge.RemoveBoardItem(index);
    Pass(1);
    CHECK(At(1) == Soap);
    CHECK(At(10) == (round == 0 ? Soap : NoItem));
  }
  CHECK(Left(0) == 60);
}

TEST_CASE_FIXTURE(SampleBoard, "chests open one at a time, or for their price; a time skip shortens every wait") {
  Put(0, Chest);
  Put(1, Chest);
  Put(2, Safe);
  Put(3, Timer);
  Put(4, Well);
  CHECK(merge.actions.DoUseItem(3).reason == MergeAnswer::NothingWaits);
  Drain(4);
  CHECK(merge.outputs.OperateItem(0).reason == MergeAnswer::Impossible);
  CHECK(merge.actions.StartClock(0));
  CHECK(merge.actions.StartClock(1).reason == MergeAnswer::ClockTaken);
  CHECK(merge.outputs.OperateItem(0).reason == MergeAnswer::Waiting);

  CHECK(merge.actions.DoUseItem(3));
  CHECK(Left(0) == 60);
  CHECK(Left(4) == 360);
  Pass(60);
  CHECK(Tap(0) == Soap);
  CHECK(merge.actions.StartClock(1));

  CHECK(merge.actions.SpeedUp(2, Payment::Balance).reason == MergeAnswer::NoCoins);
  HotelCoinModel::Instance().SetCoin(11);
  CHECK(merge.actions.SpeedUp(2, Payment::Balance));
  CHECK(Coins() == 0);
  CHECK(Tap(2) == Soap);
  CHECK(At(2) == NoItem);
}

TEST_CASE_FIXTURE(SampleBoard, "a watched offer counts once, and only for the item that it was made for") {
  const Moment now = FromSaved(Now);
  Put(0, Soap);
  Put(1, Soap);
  merge.Cell(0).record->rvLevlUpTime = now;
  Put(2, Cart);
  Drain(2);
  merge.Cell(2).record->rvDoubleRechargeTime = now;
  merge.Cell(2).record->rvDoubleRechargeLeftTime = 20;
  merge.moves.Make(0, 11);
  Pass(30);  // the video lasts longer than the offer

  CHECK_FALSE(merge.offers.Take(VideoOffers::LevelUp, 0, Soap));
  CHECK_FALSE(merge.offers.Take(VideoOffers::LevelUp, 1, Soap));
  CHECK(merge.offers.Take(VideoOffers::LevelUp, 11, Soap));
  CHECK_FALSE(merge.offers.Take(VideoOffers::LevelUp, 11, Brush));
  CHECK(merge.offers.Take(VideoOffers::DoubleRecharge, 2, Cart));
  CHECK_FALSE(merge.offers.Take(VideoOffers::DoubleRecharge, 2, Cart));
  CHECK(Charges(2) == 6);
  CHECK(merge.Cell(2).record->rvDoubleRechargeTime.When() == now);  // it tells on which day the offer counts
}
