// Calls the player back when a producer has recharged.
#include "game/flow/NotificationManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageOffers.h"

namespace larkmoor {
namespace {

// It is compared with the count before that is raised, so the third call on one day returns no
// delay at all.
constexpr int TriesInDay = 2;  // also those that come to nothing

Reminder::Delays WhenRecharged(const NotificationConfig&) {
  StorageBuildingNofication& today = HotelSave().buildingNofication;
  // Any other calendar day, earlier or later, empties the record, so a device clock that is set
  // back also starts a new count.
  if (DayOf(today.registerTime.When()) != DayOf(DeviceNow())) today.Clear();
  if (today.registerCount >= TriesInDay) return {};
  today.registerCount += 1;
  today.registerTime = DeviceNow();

  // The factor is 64 bits wide: a wait of 2,592,000 seconds becomes 2,592,000,000, which a 32-bit
  // int couldn't hold.
  const int64_t delay = MergeManager::Instance().producers.GetOneProductLeftCd() * int64_t{1000};
  return Reminder::IsAtDaytime(delay) ? Reminder::Delays{delay} : Reminder::Delays{};
}

}  // namespace

REGISTER(Reminder, NotificationType::buildingCD, "AddBuildRecoveryCD", WhenRecharged);

}  // namespace larkmoor
