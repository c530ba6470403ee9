#include "game/app/HomeChecks.h"

#include "game/config/ConfigModule.h"
#include "game/config/TableCheck.h"
#include "game/config/remote/UserGroupModel.h"
#include "game/flow/WorldCheckModel.h"
#include "game/shop/offers/Offers.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

// Each stands beside its feature, under this name. Those that aren't listed here are only run from the debug menu, and
// one whose feature is missing is passed over.
const std::vector<std::string> Order = {
    // What a level has left
    "WorldCheckModel.LevelRewardCheck",
    "WorldCheckModel.RetryUpgradeCheck",
    "WorldCheckModel.RetryPlayCheck",
    "WorldCheckModel.SetCanShowArrive",
    // Asks the server, and shows nothing
    "WorldCheckModel.UserGroupCheck",
    // Rooms and story
    "WorldCheckModel.NewMapUnlock",
    "WorldCheckModel.MapFinished",
    "WorldCheckModel.AfterIntroCgDialogueCheck",
    "WorldCheckModel.RoomEnterDialogueCheck",
    "WorldCheckModel.CheckDoMergeClickNodeGuide",
    "WorldCheckModel.ReputationUnlockCheck",
    "WorldCheckModel.ReputationStarCheck",
    "WorldCheckModel.CheckJournalGuide",
    "WorldCheckModel.NewVersionReward",
    // What an event owes
    "WorldCheckModel.CheckFinishSpeedRace",
    "RewardSendCenter.Model.Check",
    "WorldCheckModel.CheckWinStreakGift",
    "WorldCheckModel.CheckLevelRushPrize",
    "WorldCheckModel.CheckRecallPrize",
    // Whoever has earned furniture or a cleaning sees to that before anything below. All begin anew once it stands.
    "WorldCheckModel.FurnitureFirst",
    // Events: the table lets one of them open a window, and offers and prompts give way to it
    "WorldCheckModel.CheckRecallLogin",
    "WorldCheckModel.CheckRecallTask",
    "WorldCheckModel.CheckRankList",
    "WorldCheckModel.CheckSynthesisTask",
    "WorldCheckModel.CheckEasterBattlePass",
    "WorldCheckModel.CheckSakura",
    "WorldCheckModel.CheckWinStreak",
    "WorldCheckModel.CheckLevelRush",
    "WorldCheckModel.CheckSpeedRaceLogin",
    "WorldCheckModel.CheckSpeedRaceMain",
    "MarchCooking2022.Model.Check",
    "WorldCheckModel.CheckPlumbingStart",
    "WorldCheckModel.CheckExhibition",
    "WorldCheckModel.ProfileUnlockCheck",
    "WorldCheckModel.PortraitUnlockCheck",
    "WorldCheckModel.PostCardUnlockCheck",
    "WorldCheckModel.CheckNewEvent",
    "WorldCheckModel.CheckMail",
    // Offers and prompts
    "WorldCheckModel.CheckUpgrade",
    "WorldCheckModel.CheckSpecialPack",
    "WorldCheckModel.CheckSpecialPackNew",
    "WorldCheckModel.CheckStartPack",
    "WorldCheckModel.CheckWeeklyCardPop",
    "WorldCheckModel.CheckBuildBundlePop",
    "WorldCheckModel.CheckLikeUs",
    "WorldCheckModel.CheckRateUs",
    "WorldCheckModel.CheckDay30",
    "WorldCheckModel.CheckNotifyGuide",
    "WorldCheckModel.CheckGalleryGuide",
    "WorldCheckModel.CheckOpenFbShare",
    "WorldCheckModel.CheckLevelUp",
    "WorldCheckModel.PayBackCheck",
    "WorldCheckModel.CheckRemoveAdsdPop",
    "WorldCheckModel.CheckAdTaskPop",
    "WorldCheckModel.CheckOnlineReward",
};

struct CheckChainRepel {
  RECORD(CheckChainRepel)
  FIELD(Id, int) = 0;
  FIELD(MapMode, std::vector<std::string>);  // only one of these checks shows something in a pass
};

struct OtherConfig {
  RECORD(OtherConfig)
  FIELD(Id, int) = 0;
  FIELD(FirstEnter, std::vector<std::string>);  // not before the player has been to the board, nor after a scene
  FIELD(NotSoon, std::vector<std::string>);     // events, which leave a new player in peace as offers do
  FIELD(Spaced, std::vector<std::string>);      // invitations, offers and prompts: once one has opened, all of them
  FIELD(SpacedMinutes, int) = 0;                // wait for so long
};

class WorldCheckFilterConfigManager : public ConfigManager<WorldCheckFilterConfigManager> {
 public:
  WorldCheckFilterConfigManager() : ConfigManager("Configs/Module/worldcheckfilter") {}
  ConfigTable<CheckChainRepel> CheckChainRepelList{*this, "checkchainrepel"};
  ConfigTable<OtherConfig> OtherConfigList{*this, "otherconfig"};
};

Routine UserGroupCheck() {
  UserGroupModel::Instance().GetRemoteConfig();
  co_return;
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.UserGroupCheck", UserGroupCheck);

REGISTER(DebugCfg, DebugTab::Home, "运行主页检查", "run home check", "name; none: all", [](DebugCall& call) {
  const std::string name = "WorldCheckModel." + call.Text(1);
  const auto check = std::ranges::find(Registered<HomeCheck>(), name, &HomeCheck::name);
  if (call.Text(1).empty()) {
    WorldCheckModel::Instance().RestartCheck();
  } else if (check != Registered<HomeCheck>().end()) {
    WorldCheckModel::Instance().Start(check->run());
  } else {
    call.Refuse("there is no such check");
  }
  call.CloseMenu();
});

void InitHomeChecks() {
  const auto& filters = WorldCheckFilterConfigManager::Instance();
  WorldCheckModel::Chain chain{.names = Order};
  for (const CheckChainRepel& group : filters.CheckChainRepelList) chain.exclusive.push_back(group.MapMode);
  if (!filters.OtherConfigList.empty()) {
    chain.notAtFirst = filters.OtherConfigList[0].FirstEnter;
    chain.notSoon = filters.OtherConfigList[0].NotSoon;
    chain.spaced = filters.OtherConfigList[0].Spaced;
    chain.pause = filters.OtherConfigList[0].SpacedMinutes * 60;
    chain.isNewPlayer = [] { return !Offers::MayOpenByItself(); };
  }
  WorldCheckModel::Instance().Init(std::move(chain));
}

CHECK_TABLES(HomeChecks) {
  const auto known = [&](const std::vector<std::string>& names) {
    for (const std::string& name : names) Need(std::ranges::count(Order, name) == 1, "there is no check " + name);
  };
  const auto& filters = WorldCheckFilterConfigManager::Instance();
  Each(filters.CheckChainRepelList, [&](const CheckChainRepel& group) { known(group.MapMode); });
  Each(filters.OtherConfigList, [&](const OtherConfig& other) {
    known(other.FirstEnter);
    known(other.NotSoon);
    known(other.Spaced);
  });
  for (const std::string& name : Order)
    Need(std::ranges::count(Registered<HomeCheck>(), name, &HomeCheck::name) < 2, name + " is registered twice");
}

}  // namespace larkmoor
