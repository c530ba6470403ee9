#include "game/flow/NotificationManager.h"

#include <algorithm>

#include "engine/platform/Notices.h"
#include "engine/platform/Preferences.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TextParse.h"
#include "game/core/events/HomeEvents.h"
#include "game/flow/DebugCmdExecute.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/plugins/PluginStructs.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/HotelEnergyModel.h"

namespace larkmoor {
namespace {

constexpr int64_t Second = 1000, Minute = 60 * Second, Hour = 60 * Minute, Day = 24 * Hour;
constexpr int64_t Morning = 7 * Hour, DailyBonusHour = 19 * Hour, Night = 21 * Hour;
constexpr int IdsOfRow = 1000;
constexpr char ConsentKey[] = "NotificationsAllowed", LastShownKey[] = "LastReminderShown";

const auto& Rows() { return RavadIvodConfigManager::Instance().PushNotificationList; }

int64_t Now() { return Utils::TotalMilliseconds(); }
int64_t ZoneAt(int64_t time) { return GameClock().DeviceOffset(time) * Second; }
int64_t Today() { return (Now() + ZoneAt(Now())) / Day; }

// Until the player's clock shows this time of day, also if summer time begins or ends before.
int64_t DelayUntil(int daysAhead, int64_t timeOfDay) {
  const int64_t shown = (Today() + daysAhead) * Day + timeOfDay;
  return shown - ZoneAt(shown - ZoneAt(shown)) - Now();
}

int64_t GetNotificationTime(const char* key) { return CommonUtils::Parse<int64_t>(Preferences::Shared().GetText(key)); }

Reminder::Delays WhenMissed(const NotificationConfig& row) {
  Reminder::Delays delays;
  for (const int days : row.RegisterDayLimit) delays.push_back(DelayUntil(days, row.TimeInSecond * Second));
  return delays;
}

void Send(const NotificationConfig& row, int number, int64_t delay) {
  NotificationManager::SendNotification(row.Id * IdsOfRow + number, delay, Localized("NAME"), Localized(row.Text));
}

}  // namespace

REGISTER(Reminder, NotificationType::EnergyFull, "AddEnergyNotification", [](const NotificationConfig&) {
  return Reminder::Delays{HotelEnergyModel::Instance().MilisecondsBeforeEnergyFull()};
});
REGISTER(Reminder, NotificationType::Dailybonus, "AddDailybonusNotification",
         [](const NotificationConfig&) { return Reminder::Delays{DelayUntil(1, DailyBonusHour)}; });
REGISTER(Reminder, NotificationType::NDayNotLogin, "AddNoLoginNotification", WhenMissed);

FILL_HOOK(DebugCmdExecute::SendNotification, [] {
  for (const NotificationConfig& row : Rows()) Send(row, 0, 5 * Second);
});

bool Reminder::IsAtDaytime(int64_t delay) {
  return delay > std::max<int64_t>(0, DelayUntil(0, Morning)) && delay < DelayUntil(0, Night);
}

void NotificationManager::OnWake() {
  Notices::Shared().SetMuted(!IsUserNotificationEnabled());
  EventDispatcher::Instance().AddEventListener(Events::OnHomeUIInitOver, this,
                                               &NotificationManager::SendLoginAfterPushEvent);
}

// --- Scheduling

void NotificationManager::PushLocalNotifications() {
  ClearNotifications();
  for (const Reminder& reminder : Registered<Reminder>()) {
    const NotificationConfig* row = Rows().Find(int(reminder.type));
    if (!row) continue;
    int number = 0;
    int64_t latest = 0;
    for (const int64_t delay : reminder.when(*row)) {
      if (delay > 0) Send(*row, number, delay);
      latest = std::max(latest, delay);
      ++number;
    }
    if (latest > 0) Preferences::Shared().SetText(reminder.key, std::to_string(Now() + latest));
  }
}

void NotificationManager::ClearNotifications() {
  Notices::Shared().CancelAll();
  if (const int64_t shown = Notices::Shared().ShownAt())
    Preferences::Shared().SetText(LastShownKey, std::to_string((shown + 1) * Second));
  const int64_t lastShown = GetNotificationTime(LastShownKey);
  for (const auto& [key, time] : GetAllNotificationTime()) {
    if (time > lastShown) Preferences::Shared().Delete(key);
  }
}

void NotificationManager::SendNotification(int id, int64_t delay, std::string title, std::string message) {
  Notices::Shared().Schedule({id, (Now() + delay) / Second, PluginUtil::RemoveEmojiFromString(title),
                              PluginUtil::RemoveEmojiFromString(message)});
}

// --- The player's consent

bool NotificationManager::IsUserNotificationEnabled() { return Preferences::Shared().GetInt(ConsentKey) != 0; }

void NotificationManager::SetUserNotificationEnabled(bool on) {
  if (on == IsUserNotificationEnabled()) return;
  Preferences::Shared().SetInt(ConsentKey, on);
  Notices::Shared().SetMuted(!on);
  if (on) TryFirstEnableNotificationReward();
}

void NotificationManager::TryFirstEnableNotificationReward() {
  LarkmoorBiManager::SendGameEvent(GameEventFteTurnonPush);
  if (HotelSave().isNotifyEnable) return;
  HotelSave().isNotifyEnable = true;
  GiveReward(HotelConfigManager::Instance().Global().EnablePushNotifyRewardDiamond);
}

bool NotificationManager::TryPopOpenNotifyGuide(int64_t enteredAtSeconds) {
  const HotelGlobalConfig& rules = HotelConfigManager::Instance().Global();
  const int64_t now = Utils::GetTimeStampSeconds(), last = HotelSave().lastOpenNotifyGuideTime;
  if (!Notices::CanBeSeen() || IsUserNotificationEnabled() || Utils::IsSameDay(last, now)) return false;
  if (!UnlockManager::IsOpen(UnlockManager::MergeUnlockType::PushNotifyGuideUnlockNode)) return false;
  if ((now - enteredAtSeconds) * Second < rules.PushNoifiyPlayTimeLimit * Minute) return false;

  const int64_t dayNumber = Today() - Utils::GetDayBySeconds(last) + 1;  // the day it was last shown is the first
  if (last > 0 && std::ranges::count(rules.PushNotifyRegisterDays, dayNumber) == 0) return false;
  if (!OpenGuideUi()) return false;
  HotelSave().lastOpenNotifyGuideTime = DeviceNow();
  return true;
}

// --- Whether reminders bring players back

NotificationManager::Times NotificationManager::GetAllNotificationTime() {
  Times times;
  for (const Reminder& reminder : Registered<Reminder>()) times[reminder.key] = GetNotificationTime(reminder.key);
  return times;
}

double NotificationManager::GetNearPushTime(const Times& times) {
  int64_t latest = 0;
  for (const auto& [key, time] : times) {
    if (time < Now()) latest = std::max(latest, time);
  }
  const int64_t halves = (Now() - latest) / (Minute / 2);
  return latest > 0 ? double(halves) / 2 : -1;
}

void NotificationManager::SendLoginAfterPushEvent() {
  if (!std::exchange(loginReported_, true)) Start(ReportLoginAfterPush());
}

Routine NotificationManager::ReportLoginAfterPush() {
  constexpr double Unrelated = 60;  // minutes: who comes later than that hasn't come because of it
  co_await RealSeconds{5};
  const double minutes = GetNearPushTime(GetAllNotificationTime());
  if (minutes < 0) co_return;
  LarkmoorBiManager::SendGameEvent(GameEventLoginAfterPush,
                                   {{"notification", minutes > Unrelated ? "Negative" : Format("{0:00.0}", minutes)}});
}

}  // namespace larkmoor
