#include <doctest/doctest.h>

#include "game/events/win_streak/WinStreakActivityModel.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/rewards/RewardSendCenter.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

namespace {

struct Winner : EventPlayer {
  WinStreakActivityModel& streak = WinStreakActivityModel::Instance();

  Winner() {
    HotelMapModel::Instance().GetLatestLevelId();
    HotelMapModel::Instance().StorageLevelId(11, 11012);
    Announce({RunOf("OPS_EVENT_TYPE_WIN_STREAK", -1, 4 * Day, 4 * Day)});
  }

  // Plays levels, and gives the golden orders of the last one.
  int Play(int levels, bool won = true) {
    int golden = 0;
    for (int i = 0; i < levels; ++i) {
      streak.OnLevelStart(11012);
      golden = streak.GetGoldenOrderCount();
      won ? streak.OnLevelSuccess() : streak.OnLevelFail();
      streak.OnLevelEnd();
    }
    return golden;
  }
};

}  // namespace

TEST_CASE_FIXTURE(Winner,
                  "levels won in a row bring golden orders, and every third a gift; the first ones are larger") {
  const Rewards::Items first = streak.Gift();  // what may be in it
  CHECK(Play(1) == 0);
  CHECK(Play(1) == 1);
  CHECK_FALSE(streak.CanGetReward());
  Play(1);
  REQUIRE(streak.CanGetReward());
  CHECK(streak.StepsToGift() == 3);
  streak.GetReward();
  CHECK_FALSE(streak.CanGetReward());
  CHECK(streak.StepsToGift() == 0);
  CHECK(streak.PrizesInGift() == 2);
  // The gift holds as many prizes as it promised, also if two are alike.
  Play(3);
  CHECK(streak.PrizesInGift() == 2);
  streak.GetReward();
  CHECK(streak.PrizesInGift() == 3);
  CHECK(Play(9) == 4);  // beyond the table: as the last row
  CHECK(streak.PrizesInGift() == 9);

  streak.GetReward();
  Play(1, false);
  CHECK(streak.GetWinLevelContinuousAmount() == 0);
  CHECK(streak.Gift() != first);
}

TEST_CASE_FIXTURE(Winner, "a level that is never finished has ended the streak") {
  Play(2);
  streak.OnLevelStart(11013);
  CHECK(streak.NeedWarning());
  streak.OnLevelEnd();
  CHECK_FALSE(streak.NeedWarning());
  CHECK(streak.GetWinLevelContinuousAmount() == 0);
}

TEST_CASE_FIXTURE(Winner, "a run that ends during a level still pays for it, and leaves nothing to the next run") {
  ResActivity next = RunOf("OPS_EVENT_TYPE_WIN_STREAK", 4 * Day, 8 * Day, 8 * Day);
  next.ActivityId = "next";
  bool during = false;
  SUBCASE("which comes later") {}
  SUBCASE("which comes meanwhile") { during = true; }
  Play(2);
  streak.OnLevelStart(11014);
  Pass(4 * Day + 1);
  if (during) Announce({next});
  streak.OnLevelSuccess();
  streak.OnLevelEnd();
  CHECK_FALSE(streak.CanGetReward());
  CHECK(RewardSendCenter::Instance().PickDue());

  if (!during) Announce({next});
  REQUIRE(streak.IsActivityOpened());
  CHECK(streak.GetWinLevelContinuousAmount() == 0);
  CHECK(RewardSendCenter::Instance().PickDue());
}
