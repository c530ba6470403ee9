/*
 * Checks what decides which variant of the game a player sees: a predicted group, the country, a
 * group pinned in the stored configuration, and test groups. Schedules and the counting of
 * behaviour are covered as well. Each test starts a running program with cleared storage and
 * writes the facts it needs into the save or the shared tables before it asks a model. Order
 * matters there, since several models keep what they have once chosen or read.
 */
#include <doctest/doctest.h>

#include "game/config/remote/AdBoxConfigManager.h"
#include "game/config/remote/ChangeableConfig.h"
#include "game/config/remote/ConfigHubManager.h"
#include "game/config/remote/UserGroupModel.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/WalletEvents.h"
#include "game/flow/ControlCenterModel.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/social/profile/UserBehaviourModel.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

struct Player : Program {
  Player() { StorageManager::Instance().Clear(); }
};

}  // namespace

TEST_CASE_FIXTURE(Player, "a prediction counts after the first days, only upward, and never for a payer") {
  // On day 1 a prediction of 3 is ignored, and on day 9 it is taken. From 3 it may rise to 4 but
  // not fall to 2. With 99 cents paid, the player ends in group 1 whatever was predicted or
  // stored.
  struct {
    int days, cents, before, predicted, after;
  } cases[] = {{1, 0, 0, 3, 0}, {9, 0, 0, 3, 3}, {9, 0, 3, 2, 3}, {9, 0, 3, 4, 4}, {1, 99, 4, 4, 1}};
  for (const auto& c : cases) {
    CommonSave().installedAt = Utils::TotalMilliseconds() - c.days * 86'400'000ll;
    CommonSave().revenueUSDCents = c.cents;
    CommonSave().adsPredictUserGroup = c.before;
    UserGroupModel::Instance().Init(c.predicted);
    CHECK(UserGroupModel::Instance().GetAdsPredictUserGroup() == c.after);
  }
}

TEST_CASE_FIXTURE(Player, "an offer is chosen by country, and stays once it was seen") {
  auto& tables = UserGroupConfigManager::Instance();
  tables.CountryGroupList.Replace({{1, 5, "de"}, {2, 7, "FR"}});
  tables.BundleSakuraList.Replace({{1, 1, 1, 0}, {2, 1, 1, 5}, {3, 1, 1, 0}});
  UserGroupModel& model = UserGroupModel::Instance();
  for (const auto& [country, row] : {std::pair{"DE", 2}, {"FR", 3}, {"US", 1}}) {
    // The choice is kept once made, so without this each country would get the offer of the one
    // before it.
    model.CacheClear(EnumUserGroupModule::Sakura);
    CommonSave().country = country;
    CHECK(model.GetBundleSakura().at(0).Id == row);
  }
  CommonSave().country = "DE";
  // The country has changed, but the offer chosen for US remains, as the cache was not cleared
  // this time.
  CHECK(model.GetBundleSakura().at(0).Id == 1);
  tables.InitConfig();
}

TEST_CASE_FIXTURE(Player, "a pinned group outlasts the server's change of mind, and a damaged cache is none") {
  AdBoxConfigManager& boxes = AdBoxConfigManager::Instance();
  // JsonData is itself JSON within a string, hence the escaped quotes: the text is parsed twice.
  const auto group = [](const std::string& id) {
    return '"' + id + R"(": {"MetaData": {"VersionAndroid": 1, "GroupId": )" + id +
           R"(}, "JsonData": "{\"adbundle\": [{\"Id\": )" + id + R"(}]}"})";
  };
  SUBCASE("pinned") {
    Utils::SaveToLocal("ConfigHub_config_adbox",
                       R"({"GroupIdSpecified": 7, "Groups": {)" + group("5") + "," + group("7") + "}}");
    // The save says group 5 and the stored configuration pins 7. After Init, group 5 is still in
    // force and the change is only announced; UpdateCache makes the switch.
    CommonSave().configHub.GetOrAdd(boxes.Guid).userGroup = 5;
    CommonSave().configHub.GetOrAdd(boxes.Guid).versionAndroid = 1;
    boxes.Init();
    ConfigHubManager::Instance().Init();
    CHECK(boxes.Bundles().at(0)->Id == 5);
    CHECK(boxes.IsGroupIdChanged());
    boxes.UpdateCache();
    CHECK(boxes.Bundles().at(0)->Id == 7);
    CHECK(boxes.GetCacheGroupId() == 7);
  }
  SUBCASE("damaged") {
    // Text that can't be parsed must not stop Init, and bundles are still there afterwards.
    Utils::SaveToLocal("ConfigHub_config_adbox", "{");
    boxes.Init();
    ConfigHubManager::Instance().Init();
    CHECK(boxes.Bundles().at(0)->Id == 1);
  }
}

TEST_CASE_FIXTURE(Player, "test groups are listed whole, and schedules have an order") {
  // "4" is also a part of "14", so looking for it in the joined text would wrongly take it as
  // listed. The second "14" adds nothing.
  for (const char* group : {"14", "4", "14"}) ChangeableConfig::Instance().SetGroupId(group);
  CHECK(ChangeableConfig::Instance().GetGroupsAll() == "14,4");
  ChangeableConfig::Instance().SetGroupId("");

  ControlCenterModel& center = ControlCenterModel::Instance();
  for (eSchedule type : {eSchedule::Easter, eSchedule::WinStreakLocal, eSchedule::SpeedRace})
    center.RegisterSchedule(type, {});
  // Three types were registered but two are listed, so registering alone doesn't put a schedule
  // here.
  REQUIRE(center.GetSchedules().size() == 2);
  CHECK(center.GetSchedules()[0].Type == eSchedule::Easter);

  using Element = ControlCenterMainUIType;
  for (const auto& [element, shown] :
       {std::pair{Element::Upgrade, true}, {Element::Event, false}, {Element::Pet, false}})
    CHECK(center.MainUIIsShow(element) == shown);
  CHECK(center.IsUnlockInMap(eMainControl::Upgrade, 11));
  CHECK_FALSE(center.IsUnlockInMap(eMainControl::RateUs, 11));
}

TEST_CASE_FIXTURE(Player, "behaviour is counted once, and only while it is listened to") {
  UserBehaviourModel behaviour;
  const auto spend = [this] {
    EventDispatcher::DispatchEvent(Events::CostDiamond, 3);
    Run(0.1f);
  };
  behaviour.StartListenBehaviour();
  // Starting twice must not listen twice: a spending of 3 would then count as 6. The one after the
  // stop adds nothing.
  behaviour.StartListenBehaviour();
  spend();
  behaviour.StopListenBehaviour();
  spend();
  CHECK(behaviour.GetBehaciourCnt(UserBehaviourType::UseDiamondCnt) == 3);
}
