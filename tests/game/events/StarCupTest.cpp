#include <doctest/doctest.h>

#include "game/core/GameEventDispatcher.h"
#include "game/events/star_cup/RankListModel.h"
#include "game/events/star_cup/RankListTables.h"
#include "game/merge/orders/TaskManager.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/ui/UIManager.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

namespace {

struct Contestant : EventPlayer {
  RankListModel& cup = RankListModel::Instance();
  RewardSendCenter& center = RewardSendCenter::Instance();
  StorageRankShare& share = HotelSave().rankListShareData;

  Contestant() {
    TaskManager::Instance().Init(1);
    Open();
  }
  void Open() {
    schedule.Init();
    Announce({RunOf("OPS_EVENT_TYPE_RANK_LIST", -1, 5 * Day, 5 * Day)});
  }
  static void Fill(int experience) {
    GameEventDispatcher::Instance().Dispatch(TaskEvent::ADD_EXPERENCE_COUNT, experience);
  }
};

}  // namespace

TEST_CASE_FIXTURE(Contestant, "a stage that ends while the player is away pays once, by either road") {
  const auto bySendCenter = [&] {
    CHECK(center.PickDue());
    center.GetReward();
  };
  const auto byWindow = [&] { cup.FinishSubActivity(); };
  for (const bool centerFirst : {true, false}) {
    cup.StarSubActivity();
    Fill(5000);
    CHECK_FALSE(center.PickDue());
    cup.FinishSubActivity();  // too early
    Pass(3 * Hour);
    Fill(5000);  // too late
    CHECK(cup.Board().score == 5000);
    CHECK(cup.Board().Place() == 1);

    const int before = Diamonds();
    centerFirst ? bySendCenter() : byWindow();
    CHECK(Diamonds() == before + 25);
    CHECK(cup.IsSubActivityStart() == centerFirst);
    if (centerFirst) {
      Pass(-150 * Minute);  // the stage is on again
      Fill(10);
      Pass(150 * Minute);
      CHECK_FALSE(center.PickDue());
      byWindow();
    }
    CHECK_FALSE(center.PickDue());
    CHECK(Diamonds() == before + 25);
    CHECK(share.playerLastRank == 1);
  }
}

TEST_CASE_FIXTURE(Contestant, "a stage that began in an older version pays once, too") {
  cup.StarSubActivity();
  Fill(5000);
  const Rewards::Items prize = cup.Prize().Take();
  cup.Prize().Withdraw();
  OwedPrize{cup.ActivityId(), cup.ActivityType()}.Add(prize, {cup.Board().ends});  // which gave its prize no name
  const int before = Diamonds();

  Open();
  Fill(10);
  for (int times = 0; times < 2; ++times) {
    Pass(3 * Hour);
    CHECK(center.PickDue() == (times == 0));
    center.GetReward();
    CHECK(Diamonds() == before + 25);
    Pass(-150 * Minute);
    Fill(10);
  }
}

TEST_CASE_FIXTURE(Contestant, "stages open one after the other with the home's places, until the last") {
  const auto play = [&] {
    cup.StarSubActivity();
    const bool started = cup.IsSubActivityStart();
    Pass(Hour);
    cup.FinishSubActivity();
    return started;
  };
  HomeSave().unlockNodeCount = 18;
  CHECK_FALSE(play());
  HomeSave().unlockNodeCount = 27;
  CHECK(play());
  CHECK_FALSE(play());
  HomeSave().unlockNodeCount = 38;
  CHECK(play());
  CHECK(cup.IsActivityOpened());
  At(5 * Day - Hour + 1);
  CHECK_FALSE(play());  // the event would end before it
  At(5 * Day - Hour - 1);
  CHECK(play());
  CHECK_FALSE(cup.IsActivityOpened());
}

TEST_CASE_FIXTURE(Contestant, "a stage is only offered while there is an order to fill, and time for it") {
  HotelSave().taskGroups.Find(1)->curTasks.Clear();
  cup.StarSubActivity();
  CHECK_FALSE(cup.IsSubActivityStart());
  CHECK_FALSE(cup.IsShown());
  TaskManager::Instance().Init(1);
  TaskManager::Instance().Init(8000);  // a visit to a room that has none
  CHECK(cup.IsShown());

  UIManager& windows = UIManager::Instance();
  for (const char* offer : {StarCupWindows::Start, StarCupWindows::Name}) {
    At(5 * Day - Hour - Minute);
    windows.OpenWindow(offer);
    Run(1);
    CHECK(windows.IsWindowOpen(offer));
    Pass(Minute + 1);
    Run(1);
    CHECK_FALSE(windows.IsWindowOpen(offer));
  }
}

TEST_CASE_FIXTURE(Contestant, "a cup of an older version goes on under the name that the player has now") {
  HotelSave().hotelActivityData->activityRankList.Clear();
  share.Clear();
  share.name = "Ada";
  HotelSave().rankListData.rankListBaseID = 2;
  HotelSave().rankListData.playerLastRank = 7;
  for (int times = 0; times < 2; ++times) {
    Open();
    CHECK(cup.GetCurrentRankListBaseCfg());
    CHECK(share.name == "Ada");
    CHECK(share.playerLastRank == 7);
    HotelSave().rankListData.playerLastRank = 9;
  }
}

TEST_CASE_FIXTURE(Contestant, "a last stage that leads to itself pays each time") {
  ResActivity run = RunOf("OPS_EVENT_TYPE_RANK_LIST", -1, 5 * Day, 5 * Day);
  run.ActivityId += "b";
  run.Config = RankListConfigManager::Instance().Text();
  const size_t at = run.Config.find(R"("ID": 3)");
  REQUIRE(at != std::string::npos);
  run.Config.insert(at, R"("NextID": 3,)");
  schedule.Init();
  Announce({run});
  for (int times = 0; times < 6; ++times) {
    CAPTURE(times);
    cup.StarSubActivity();
    CHECK(cup.IsSubActivityStart());
    Fill(5000);
    Pass(Hour + Minute);
    const int before = Diamonds();
    CHECK(cup.Board().Place() == 1);
    cup.FinishSubActivity();
    CHECK(Diamonds() == before + 25);
  }
}

TEST_CASE_FIXTURE(Contestant,
                  "a run's tables may name the columns of prizes in the cup's own way, and their last stage ends it") {
  constexpr std::pair<std::string_view, std::string_view> Names[] = {
      {"RewardRange", "Rank"}, {"BoxType", "Type"}, {"RewardIds", "RewardID"}, {"RewardCounts", "RewardCount"}};
  ResActivity run = RunOf("OPS_EVENT_TYPE_RANK_LIST", -1, 5 * Day, 5 * Day);
  run.ActivityId += "c";
  run.Config = RankListConfigManager::Instance().Text();
  run.Config.insert(run.Config.find(R"("ID": 3)"), R"("NextID": 1,)");
  run.Config.replace(run.Config.find("[25, 1]"), 7, "[75, 1]");
  for (const auto& [ours, theirs] : Names) {
    const std::string column = '"' + std::string(ours) + '"';
    for (size_t at; (at = run.Config.find(column)) != std::string::npos;)
      run.Config.replace(at, column.size(), '"' + std::string(theirs) + '"');
  }
  schedule.Init();
  Announce({run});
  const int before = Diamonds();
  for (const bool open : {true, true, false}) {
    cup.StarSubActivity();
    Fill(5000);
    Pass(Hour + Minute);
    cup.FinishSubActivity();
    CHECK(cup.IsActivityOpened() == open);
  }
  CHECK(Diamonds() == before + 3 * 75);
}
