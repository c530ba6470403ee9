/*
 * Limits how often an advert window opens by itself, holds back a change of tables, and builds the
 * origin that prizes are reported with. Count, last opening and the end of the hold lie in the
 * save, so they outlast a restart. The owner of the day must call Reset when a new one begins.
 */
#include "game/ads/AdTaskDay.h"

#include "game/config/AdConfigManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

bool AdTaskDay::AutoPop(std::string_view window) {
  const HotelGlobalConfig& global = HotelConfigManager::Instance().Global();
  StorageHotel& save = HotelSave();
  if (save.adsTaskAutoPopCount >= global.AdsTaskAutoPopCount) return false;
  // With 30 minutes in the table, an opening at 12:00 bars the next until 12:30.
  if (DeviceNow() < save.adsTaskAutoPopTime.When() + std::chrono::minutes(global.AdsTaskAutoPopCDTime)) return false;
  // Count and time change only once the window has opened, so a failed try costs nothing.
  if (!UIManager::Instance().OpenWindow(window)) return false;
  save.adsTaskAutoPopCount = save.adsTaskAutoPopCount + 1;
  save.adsTaskAutoPopTime = DeviceNow();
  return true;
}

void AdTaskDay::Reset() {
  HotelSave().adsTaskAutoPopCount = 0;
  HotelSave().adsTaskAutoPopTime = 0;
  AdConfigManager& tables = AdConfigManager::Instance();
  // The hold is asked about only while a change is waiting, since asking starts it.
  if (tables.IsGroupIdChanged() && IsGroupHoldOver()) tables.UpdateCache();
}

bool AdTaskDay::IsGroupHoldOver() {
  // First asked on Monday at 00:00:10, it ends on Thursday at 00:00:09.
  constexpr seconds Hold = days(3) - seconds(1);  // so that the third reset is in time
  auto& end = HotelSave().adsTaskCacheCD;
  if (end == 0) end = DeviceNow() + Hold;
  if (DeviceNow() < end.When()) return false;
  // Zero means that no hold is running, so the next change gets a full one.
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
