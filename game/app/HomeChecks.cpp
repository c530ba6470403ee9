#include "game/app/HomeChecks.h"

#include "game/config/ConfigModule.h"
#include "game/config/TableCheck.h"
#include "game/flow/WorldCheckModel.h"

namespace larkmoor {
namespace {

// Each stands beside its feature, under this name.
const std::vector<std::string> Order = {
    "WorldCheckModel.NewMapUnlock",
    "WorldCheckModel.AfterIntroCgDialogueCheck",
    "WorldCheckModel.CheckDoMergeClickNodeGuide",
    "WorldCheckModel.RoomEnterDialogueCheck",
    "WorldCheckModel.CheckRankList",
    "WorldCheckModel.CheckSynthesisTask",
    "WorldCheckModel.CheckSpecialPackNew",
    "MarchCooking2022.Model.Check",
    "WorldCheckModel.CheckExhibition",
    "WorldCheckModel.CheckNewEvent",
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
    "RewardSendCenter.Model.Check",
    "WorldCheckModel.CheckPlumbingStart",
    "WorldCheckModel.CheckAdTaskPop",
};

struct CheckChainRepel {
  RECORD(CheckChainRepel)
  FIELD(Id, int) = 0;
  FIELD(MapMode, std::vector<std::string>);  // only one of these checks shows something in a pass
};

struct OtherConfig {
  RECORD(OtherConfig)
  FIELD(Id, int) = 0;
  FIELD(FirstEnter, std::vector<std::string>);  // not before the player has been to the board
};

class WorldCheckFilterConfigManager : public ConfigManager<WorldCheckFilterConfigManager> {
 public:
  WorldCheckFilterConfigManager() : ConfigManager("Configs/Module/worldcheckfilter") {}
  ConfigTable<CheckChainRepel> CheckChainRepelList{*this, "checkchainrepel"};
  ConfigTable<OtherConfig> OtherConfigList{*this, "otherconfig"};
};

}  // namespace

void InitHomeChecks() {
  const auto& filters = WorldCheckFilterConfigManager::Instance();
  WorldCheckModel::Chain chain{.names = Order};
  for (const CheckChainRepel& group : filters.CheckChainRepelList) chain.exclusive.push_back(group.MapMode);
  if (!filters.OtherConfigList.empty()) chain.notAtFirst = filters.OtherConfigList[0].FirstEnter;
  WorldCheckModel::Instance().Init(std::move(chain));
}

CHECK_TABLES(HomeChecks) {
  const auto known = [&](const std::vector<std::string>& names) {
    for (const std::string& name : names) Need(std::ranges::count(Order, name) == 1, "there is no check " + name);
  };
  const auto& filters = WorldCheckFilterConfigManager::Instance();
  Each(filters.CheckChainRepelList, [&](const CheckChainRepel& group) { known(group.MapMode); });
  Each(filters.OtherConfigList, [&](const OtherConfig& other) { known(other.FirstEnter); });
  for (const HomeCheck& check : Registered<HomeCheck>()) known({std::string(check.name)});
}

}  // namespace larkmoor
