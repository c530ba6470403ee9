#include <doctest/doctest.h>

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/config/MapTables.h"
#include "game/events/returning/RecallModel.h"
#include "game/hotel/level/LevelState.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/storage/StorageEventRecall.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

namespace {

using Status = RecallModel::TaskStatus;

struct Returner : EventPlayer {
  RecallModel& welcome = RecallModel::Instance();

  Returner() {
    HotelMapModel::Instance().GetLatestLevelId();
    HotelMapModel::Instance().StorageLevelId(11, 11012);
    welcome.Debug_ReOpen();
  }

  void Win(int levelId, bool won = true) {
    HotelLevelConfig row;
    row.LevelId = levelId;
    LevelState level;
    level.HotelLevelConfig = &row;
    level.Money = 400;
    welcome.OnLevelEnd(level, won);
  }
};

}  // namespace

TEST_CASE_FIXTURE(Returner, "each day has one gift, and who misses a day gets the next one later") {
  std::vector<int> taken;
  for (const int day : {0, 0, 1, 3, 4, 4}) {
    At(day * Day + Hour);
    if (welcome.LoginCanGetReward()) taken.push_back(day);
    welcome.LoginGetReward({});
  }
  CHECK(taken == std::vector{0, 1, 3, 4});
  CHECK(welcome.LoginBonusTimes() == 4);
  At(5 * Day);
  CHECK_FALSE(welcome.IsEventOpen());
  CHECK_FALSE(welcome.LoginCanGetReward());
}

TEST_CASE_FIXTURE(Returner, "a task counts won levels, and pays once") {
  Win(11012);
  Win(11012, false);
  Win(11100);  // the hotel's levels begin again there
  CHECK(welcome.TaskProgress(0) == 1);
  Win(11013);
  CHECK(welcome.TaskGetStatus(0) == Status::Reach);
  welcome.TaskGetReward();
  CHECK(welcome.TaskGetStatus(0) == Status::Done);

  At(Day + Hour);
  CHECK(welcome.TaskGetStatus(2) == Status::Locked);
  Win(11014);
  CHECK(welcome.TaskProgress(1) == 400);
  CHECK_FALSE(RewardSendCenter::Instance().PickDue());
  Win(11015);
  At(2 * Day + Hour);  // nobody has fetched its prize
  CHECK(welcome.TaskGetStatus(1) == Status::Done);
  CHECK(RewardSendCenter::Instance().PickDue());
  At(3 * Day + Hour);
  CHECK(welcome.TaskGetStatus(2) == Status::Miss);
}

TEST_CASE_FIXTURE(Returner, "without a network the bundle isn't sold") {
  UIManager::Instance().OpenWindow(RecallWindows::Bundle)->Find<Button>("Root/BuyButton")->Click();
  const auto notice = UIManager::Instance().Find("VexloUI/Common/Notice");
  REQUIRE(notice);
  CHECK(notice->Find<Text>("Root/MiddleGroup/Title")->GetText().starts_with("This needs the internet"));
}
