#include "game/ads/AdTaskDay.h"

#include "game/config/AdConfigManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

bool AdTaskDay::AutoPop(std::string_view window) {
  const HotelGlobalConfig& global = HotelConfigManager::Instance().Global();
  StorageHotel& save = HotelSave();
  const int64_t now = Utils::TotalMilliseconds();
  if (save.adsTaskAutoPopCount >= global.AdsTaskAutoPopCount) return false;
  if (now < save.adsTaskAutoPopTime + global.AdsTaskAutoPopCDTime * 60'000LL) return false;
  if (!UIManager::Instance().OpenWindow(window)) return false;
  save.adsTaskAutoPopCount = save.adsTaskAutoPopCount + 1;
  save.adsTaskAutoPopTime = now;
  return true;
}

void AdTaskDay::Reset() {
  HotelSave().adsTaskAutoPopCount = 0;
  HotelSave().adsTaskAutoPopTime = 0;
  AdConfigManager& tables = AdConfigManager::Instance();
  if (tables.IsGroupIdChanged() && IsGroupHoldOver()) tables.UpdateCache();
}

bool AdTaskDay::IsGroupHoldOver() {
  constexpr int64_t Hold = 259'199'000;  // a second short of three days, so that the third reset is in time
  auto& end = HotelSave().adsTaskCacheCD;
  const int64_t now = Utils::TotalMilliseconds();
  if (end == 0) end = now + Hold;
  if (now < end) return false;
  end = 0;
  return true;
}

RewardOrigin AdTaskDay::Origin(const ItemData& first) {
  const ReportExtras extras{{"data1", "E_AdTaskNew"}, {"data2", first.id}, {"data3", first.count}};
  ItemChangeReasonArgs reason(BiEventLarkmoor::ItemChangeReason::AdsTask);
  reason.extras = extras;
  return {reason, MergeEventArgs{.type = MergeItemChangeAdsTask, .extras = extras}};
}

}  // namespace larkmoor
