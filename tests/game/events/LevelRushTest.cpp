#include <doctest/doctest.h>

#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/events/level_rush/LevelRushActivityModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/rewards/RewardSendCenter.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

namespace {

// On the first of three days, which begin at midnight.
struct Cook : EventPlayer {
  LevelRushActivityModel& rush = LevelRushActivityModel::Instance();

  Cook() {
    HotelMapModel::Instance().GetLatestLevelId();
    HotelMapModel::Instance().StorageLevelId(11, 11013);
    ClientMgr::Instance().CurLevelId = 11013;
    Announce({RunOf("OPS_EVENT_TYPE_LEVELRUSH", -Day / 2, 5 * Day / 2, 5 * Day / 2)});
  }

  void Begin() {
    EventDispatcher::DispatchEvent(Events::HOTEL_LEVEL_PASS_CONTINUE);
    Run(0.1f);
  }
  void Fill() {
    while (!rush.GetCurTask()->IsFull()) rush.AddTargetNum(rush.GetCurTask()->AddNum());
  }
  int Today() {
    rush.OnUpdate();
    return rush.GetCurTask()->Day();
  }
};

}  // namespace

TEST_CASE_FIXTURE(Cook, "it begins with the first level won, and only the latest level counts") {
  CHECK_FALSE(rush.IsOpen());
  Begin();
  REQUIRE(rush.IsDoing());
  rush.AddTargetNum(3);
  ClientMgr::Instance().CurLevelId = 11004;
  rush.AddTargetNum(3);
  CHECK(rush.GetCurTask()->GetNum() == 3);
}

TEST_CASE_FIXTURE(Cook, "a dish pays once, and the next day brings another") {
  Begin();
  Fill();
  REQUIRE(rush.CanClaim());
  Pass(Day);
  CHECK(Today() == 0);  // its prize is still to be fetched
  const int before = Diamonds();
  rush.Claim();
  CHECK(Diamonds() > before);
  CHECK_FALSE(rush.CanClaim());
  CHECK(Today() == 1);
  CHECK(rush.GetCurTask()->GetNum() == 0);
  CHECK(OwedPrize::AllOf(rush.ActivityId).empty());
}

TEST_CASE_FIXTURE(Cook, "a dish that isn't done in time is missed, and one that is ready at the end is paid later") {
  Begin();
  Pass(13 * Hour);
  CHECK(Today() == 0);  // it has a whole day, also past midnight
  Pass(12 * Hour);
  CHECK(Today() == 1);
  CHECK(rush.GetDataByDay(0)->TimeOut());
  Fill();
  Pass(2 * Day);
  CHECK_FALSE(rush.IsOpen());
  CHECK(RewardSendCenter::Instance().PickDue());
}
