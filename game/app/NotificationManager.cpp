#include "game/app/NotificationManager.h"

#include "engine/platform/Notices.h"
#include "game/core/LocalizationManager.h"
#include "game/guide/NotifyGuideUICongtroller.h"
#include "game/sdk/core/Utils.h"
#include "game/wallet/HotelEnergyModel.h"

namespace larkmoor {
namespace {

constexpr int EnergyFull = 3000;

}  // namespace

FILL_HOOK(NotifyGuideUICongtroller::Allow, [] { NotificationManager::Instance().IsNotificationSettingOpen = true; });

void NotificationManager::PushLocalNotifications() {
  ClearNotifications();
  const int64_t wait = HotelEnergyModel::Instance().MilisecondsBeforeEnergyFull();
  if (wait <= 0) return;
  Notices::Shared().Schedule(
      {EnergyFull, (Utils::GetTimeStamp() + wait) / 1000, Localized("NAME"), Localized("UI_notification_energy_full")});
}

void NotificationManager::ClearNotifications() { Notices::Shared().CancelAll(); }

}  // namespace larkmoor
