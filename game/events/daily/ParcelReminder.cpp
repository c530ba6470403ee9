// Calls the player back when the next parcel has arrived.
#include "game/events/daily/OnlineRewardsModel.h"
#include "game/flow/NotificationManager.h"
#include "game/sdk/network/APIManager.h"

namespace larkmoor {

REGISTER(Reminder, NotificationType::OnlineReward, "AddOnlineRewardNotification", [](const NotificationConfig&) {
  OnlineRewardsModel& parcels = OnlineRewardsModel::Instance();
  if (!parcels.IsUnlock()) return Reminder::Delays{};
  const int64_t delay = parcels.GetCurrentCdTime() - APIManager::Instance().GetServerTime();
  return Reminder::IsAtDaytime(delay) && parcels.AddNotify() ? Reminder::Delays{delay} : Reminder::Delays{};
});

}  // namespace larkmoor
