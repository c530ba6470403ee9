#include "game/home/update/NewVersionModel.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/core/TextParse.h"
#include "game/flow/WorldCheckModel.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/core/TorvelNativeBridge.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

REGISTER(HomeCheck, "WorldCheckModel.NewVersionReward",
         [] { return WorldCheckModel::ShownIf(NewVersionModel::Instance().TryShowReward()); });
REGISTER(DebugCfg, DebugTab::Home, "版本更新奖励", "notice new version", "",
         [](DebugCall&) { NewVersionModel::Instance().Check(TorvelNativeBridge::GetVersionCode()); });

void NewVersionModel::InitImmediately() { EventManager::Subscribe(this, &NewVersionModel::OnVersionChanged); }

void NewVersionModel::OnVersionChanged(const NativeVersionChanged& change) {
  const auto before = CommonUtils::ParseExactly<int>(change.OldVersion),
             now = CommonUtils::ParseExactly<int>(change.NewVersion);
  if (before && now && *before < *now) Check(*now);
}

void NewVersionModel::Check(int version) {
  if (!HotelSave().versionRewardGots.Has(version)) HotelSave().canGetNewVersionReward = true;
}

bool NewVersionModel::IsWaiting() const { return HotelSave().canGetNewVersionReward && !Gift().empty(); }

Rewards::Items NewVersionModel::Gift() const {
  const auto& rows = RavadIvodConfigManager::Instance().NewVersionRewardList;
  return rows.empty() ? Rewards::Items() : ItemData::Zip(rows[0].BundleItemList, rows[0].BundleItemCountList);
}

Rewards::Items NewVersionModel::Claim() {
  if (!IsWaiting()) return {};
  HotelSave().canGetNewVersionReward = false;
  HotelSave().versionRewardGots.Add(TorvelNativeBridge::GetVersionCode());
  return Rewards::Grant(Gift(), {BiEventBellcrest::ItemChangeReason::UpdateReward});
}

bool NewVersionModel::TryShowReward() {
  return IsWaiting() &&
         UIManager::Instance().OpenWindow("VexloUI/NewVersionReward/NewVersionReward", UIWindowType::Normal);
}

}  // namespace larkmoor
