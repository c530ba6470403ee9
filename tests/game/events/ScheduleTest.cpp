#include <doctest/doctest.h>

#include <fstream>

#include "engine/net/Digest.h"
#include "game/config/ActivityTables.h"
#include "game/events/frame/ActivityEntityBaseModel.h"
#include "game/events/frame/ActivityUtils.h"
#include "game/events/frame/ModelBase.h"
#include "game/events/frame/UIActivityWindow.h"
#include "game/flow/ControlCenterModel.h"
#include "game/flow/OpenConditions.h"
#include "game/hotel/windows/UIScheduleGroup.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/core/ConfigurationController.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "tests/game/Online.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;
using Activity::State;

namespace {

struct Fair : Activity::ModelBase<Fair> {
  std::string heard;
  int records = 0;
  void InitFromServerData(const ResActivity& record) override {
    CurrentRun::InitFromServerData(record);
    ++records;
    if (record.Config == "broken") throw std::runtime_error("a broken table");
  }
  void OnActivityStateUpdate(State, State now) override { heard += NameOf(now)[0]; }
};

struct Season : ActivityEntityBaseModel<Season> {
  Season() { activityName = "Piggy"; }
};

struct SeasonHelp : UIActivityWindow<Season, SeasonHelp> {
  static constexpr char resName[] = "PiggyBankHelp";
};

struct SeasonMark : UIActivityComponent<Season, SeasonMark> {
  static constexpr char resName[] = "Mark";
};

struct Visitor : EventPlayer {
  Fair& fair = Fair::Instance();
  Season& season = Season::Instance();
  ActivityConfigManager& tables = ActivityConfigManager::Instance();

  Visitor() {
    tables.DefineList.Replace({{.Id = "FAIR"}, {.Id = "MARKET"}});
    Restart();
  }
  ~Visitor() { tables.InitConfig(); }
  void Restart() {
    schedule.Init();
    schedule.Register("FAIR", fair);
    schedule.Register("SEASON", season);
  }
};

}  // namespace

TEST_CASE_FIXTURE(Visitor, "one schedule takes events of both kinds through their states") {
  Announce({RunOf("FAIR", 1000, 2000, 3000), RunOf("SEASON", 1000, 2000, 3000), RunOf("UNKNOWN", 0, 1, 2)});
  const struct {
    int64_t now;
    State fair, season;
    bool opened;
  } moments[] = {{999, State::None, State::None, false},        {1000, State::Open, State::Open, false},
                 {1999, State::Open, State::Open, true},        {2000, State::InReward, State::InReward, true},
                 {3000, State::InReward, State::Closed, false}, {3001, State::Closed, State::Closed, false}};
  for (const auto& moment : moments) {
    CAPTURE(moment.now);
    At(moment.now);
    season.UpdateState();
    CHECK(fair.state() == moment.fair);
    CHECK(season.state() == moment.season);
    CHECK(fair.IsActivityOpened() == moment.opened);
  }
  CHECK(fair.heard == "OIC");
  CHECK(fair.ToString() == "FAIR(Operating) state:Closed\n");

  Announce({RunOf("FAIR", 1000, 2000, 3000)});
  CHECK(fair.records == 1);

  std::vector ended{RunOf("FAIR", 0, Day, Day), RunOf("SEASON", 0, Day, Day)};
  for (ResActivity& run : ended) run.ManualEnd = true;
  Announce(ended);
  CHECK(fair.state() == State::Closed);
  CHECK(season.state() == State::None);
}

TEST_CASE_FIXTURE(Visitor, "a run that can't be read harms no other") {
  LogBook log;
  ResActivity broken = RunOf("FAIR", -1, Day, Day);
  broken.Config = "broken";
  Announce({broken, RunOf("SEASON", -1, Day, Day)});
  CHECK(log.Has("a broken table"));
  CHECK_FALSE(fair.HasRun());
  CHECK(season.IsActivityOpened());
}

TEST_CASE_FIXTURE(Visitor, "a run opens as soon as its bundle has arrived, and not before") {
  const auto files = Device::DataFolder() / RandomId();
  const std::string bytes = RandomId(), name = "ui_Fair_" + RandomId() + "_" + Digest::Md5(bytes) + ".ab";
  server::GameServer server({.data = files / "data", .secret = RandomId(), .resources = files});
  std::string& address = ConfigurationController::Instance().ResServerURL;
  const std::string before = std::exchange(address, server.Address() + "/");

  ResActivity run = RunOf("FAIR", -1, Day, Day);
  run.ResourcePath = {name};
  Announce({run});
  Run(30);
  CHECK(fair.state() == State::None);

  std::filesystem::create_directories(files / "android/activities");
  std::ofstream(files / "android/activities" / name) << bytes;
  schedule.TryPullActivityRes();
  Run(3);
  CHECK(fair.heard == "O");
  CHECK(AssetUtils::BuildFileMd5(FilePathTools::DownloadFolder() / "ui/Fair.ab") == Digest::Md5(bytes));
  address = before;
  std::filesystem::remove_all(FilePathTools::DownloadFolder());
}

TEST_CASE_FIXTURE(Visitor, "names of bundles never lead out of the download folder") {
  CHECK(Activity::Model::MarkerOf("a_b_c_t_h.ab")->string().ends_with("DownLoad/android/a/b/c.ab.t"));
  for (const char* name : {"", "ab", "t_h.ab", ".._.._x_t_h.ab", "/etc/x_t_h.ab", "a_../t_h.ab", "a__t_h.ab"}) {
    CAPTURE(name);
    ResActivity run = RunOf("FAIR", -1, Day + fair.records, Day * 2);
    run.ResourcePath = {name};
    Announce({run});
    CHECK_FALSE(Activity::Model::MarkerOf(name));
    CHECK(fair.state() == State::None);
  }
}

TEST_CASE_FIXTURE(Visitor, "a player's own runs follow each other, and end the novice's time") {
  const auto row = [](int id, const char* type, const char* trigger) {
    return ActivityConfig::Entity{
        .Id = id, .GroupId = 1, .ActivityType = type, .Duration = 60, .TriggerMode = trigger, .Available = true};
  };
  tables.GroupList.Replace({{.Id = 1, .UnlockDays = 2, .ValidType = "Novice"}});
  tables.EntityList.Replace({row(1, "FAIR", "NextDay"), row(2, "FAIR", "Immediately"), row(3, "FAIR", "NextDay")});
  HotelSave().hotelActivityData->custom.status = int(Activity::eCustomStatus::Novice);
  const auto due = [&] { return Run(0.1f), schedule.CustomProxy.GetActivityCustom()["FAIR"]; };
  const auto play = [&](const std::string& id) {
    REQUIRE(due() == id);
    for (int start = 0; start < 2; ++start) {  // it outlives the game
      Restart();
      Announce(
          {{.ActivityId = "own", .ActivityType = "FAIR", .ActivityMode = ActivityMode::CustomMode, .UserData = id}});
      fair.IsActivityOpened();
      Pass(Minute / 3);
      CHECK(fair.state() == State::Open);
    }
    Pass(Minute / 2);
    CHECK(fair.state() == State::Closed);
  };

  CHECK(due() == "");
  Pass(Day);
  play("1");
  play("2");
  CHECK(due() == "");
  Pass(Day);
  CHECK(Activity::ProxyCustom::Status() == Activity::eCustomStatus::Novice);
  play("3");
  CHECK(due() == "");
  CHECK(Activity::ProxyCustom::Status() == Activity::eCustomStatus::NonNovice);
}

TEST_CASE_FIXTURE(Visitor, "no date ends a player's own run for good") {
  tables.GroupList.Replace({{.Id = 1}});
  tables.EntityList.Replace({{.Id = 1, .GroupId = 1, .ActivityType = "FAIR", .Duration = 60, .Available = true}});
  Restart();
  Announce({{.ActivityId = "own", .ActivityType = "FAIR", .ActivityMode = ActivityMode::CustomMode, .UserData = "1"}});
  fair.IsActivityOpened();
  for (const auto& [date, state] : {std::pair(Minute / 2, State::Open),
                                    {3650 * Day, State::Closed},
                                    {-Day, State::None},
                                    {Minute / 2, State::Open},
                                    {2 * Minute, State::Closed}}) {
    At(date);
    CHECK(fair.state() == state);
  }
}

TEST_CASE_FIXTURE(Visitor, "conditions ask the same of players in each numbering, and events pass over unknown ones") {
  for (const bool paid : {false, true}) {
    CommonSave().revenueUSDCents = paid ? 99 : 0;
    CHECK(Activity::UtilsCustom::CheckOpenType({3, 1}, {1, 40}) == paid);
    CHECK(ActivityModel::CheckOpenType("2,1", "2,0") == !paid);
    CHECK(ControlCenterModel::CheckUnlockType({1, 3}, {0, 1}) == paid);
  }
  for (const int unknown : {0, 8}) {
    CHECK(Activity::UtilsCustom::CheckOpenType({unknown}, {1}));
    CHECK(ActivityModel::CheckOpenType(std::to_string(unknown), "1"));
    CHECK_FALSE(ControlCenterModel::CheckUnlockType({unknown}, {1}));
  }
  CHECK_FALSE(ActivityModel::CheckOpenType("1", "11001"));  // a level that has yet to be won
  CHECK_FALSE(Activity::UtilsCustom::CheckOpenType({1}, {50}));
  CHECK_FALSE(Activity::UtilsCustom::CheckOpenType({1}, {}));
  CHECK_FALSE(ActivityModel::CheckOpenType("6", "0"));  // the server has never told its time
}

TEST_CASE_FIXTURE(Visitor, "a season's screens come from its folder, and its widgets take the free places") {
  const auto group = SceneObject::Create("EventGroup");
  const auto place = SceneObject::Create("Point1", &*group);
  ControlCenterModel::Instance().UnRegisterSchedule(eSchedule::Easter);  // the real one
  ControlCenterModel::Instance().RegisterSchedule(
      eSchedule::Easter, [](SceneObject& slot, UIScheduleSource, int) { return SeasonMark::Create(slot) ? 1 : 0; });
  const auto badge = SceneObject::Create("Badge");
  CHECK_FALSE(SeasonMark::CreateWithNode(*badge));
  CHECK_FALSE(badge->Active());
  const auto widgets = group->Add<UIScheduleGroup>();
  widgets->Init(UIScheduleSource::LevelStart);
  CHECK(place->ChildCount() == 0);

  ResActivity run = RunOf("SEASON", -1, Day, Day);
  run.ActivitySubType = "Bank";
  Announce({run});
  Run(0.1f);
  widgets->Init(UIScheduleSource::LevelStart);
  place->Find<SeasonMark>("Mark")->ShowHide(false, true, true);
  CHECK(SeasonMark::CreateWithNode(*badge));
  CHECK(badge->Active());
  CHECK(SeasonHelp::Open());
  CHECK(SeasonHelp::Close());
  Run(1);
  CHECK_FALSE(SeasonHelp::Get());
  CHECK(place->ChildCount() == 0);
}

TEST_CASE_FIXTURE(EventPlayer, "the server always has a run, and its last answer serves for a while without it") {
  Online online;
  online.LogIn();
  for (const int days : {900, 0}) {
    online.ahead = days * Day;
    online.LogIn();
    CHECK(std::ranges::any_of(Ask(CGetResActivities{}).reply->Activities, [&](const ResActivity& run) {
      return int64_t(run.StartTime) <= Activity::Now() && Activity::Now() < int64_t(run.RewardEndTime);
    }));
  }
  const auto start = [&] {
    schedule.Init();
    schedule.RequestActivityInfosFromServer();
    Run(0.5f);
    return schedule.DebugPrintAll();
  };
  const std::string runs = start();
  CHECK(runs != "");
  online.api.session.status = LoginStatus::LOGOUT;
  CHECK(start() == runs);
  Pass(8 * Day);
  CHECK(start() == "");
}

TEST_CASE_FIXTURE(EmptyWorld, "a token goes to the event that counts it") {
  int eggs = 0;
  ActivityUtils::Instance().SetAddTokenCallback(152, [&](int count, bool) { eggs += count; });
  for (const int id : {152, 153}) ActivityUtils::Instance().AddToken(id, 3, true);
  CHECK(eggs == 3);
}
