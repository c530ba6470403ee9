#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "game/core/Manager.h"
#include "game/core/Registry.h"

namespace larkmoor {

struct NotificationConfig;

// Each has the row of "pushnotification" with its number.
enum class NotificationType { Dailybonus = 1, NDayNotLogin, EnergyFull, OnlineReward, buildingCD };

// A reason to come back. One line beside its feature makes it known:
//
//   REGISTER(Reminder, NotificationType::EnergyFull, "AddEnergyNotification", WhenRested);
struct Reminder {
  using Delays = std::vector<int64_t>;  // milliseconds from now; what isn't ahead is left out

  NotificationType type;
  const char* key;                            // the preference that keeps its latest time
  Delays (*when)(const NotificationConfig&);  // asked once each time the player leaves

  static bool IsAtDaytime(int64_t delay);  // still today, and at an hour when nobody is woken
};

// Tells players who are away what waits for them in the hotel. A desktop shows that while the game is minimised, and
// only to those who have agreed. Times are milliseconds by the device's clock.
class NotificationManager : public Manager<NotificationManager> {
 public:
  using Times = std::map<std::string, int64_t>;

  void PushLocalNotifications();  // anew, as things are now; a kind without a row is left out
  void ClearNotifications();      // the times of those that have rung stay
  static void SendNotification(int id, int64_t delay, std::string title, std::string message);

  // --- The player's consent. The first one is rewarded.
  static bool IsUserNotificationEnabled();
  void SetUserNotificationEnabled(bool on);
  bool TryPopOpenNotifyGuide(int64_t enteredAtSeconds);  // asks for it, on the days that the table names
  static inline constinit Hook<bool()> OpenGuideUi;
  static inline constinit Hook<void(int diamonds)> GiveReward;

  // --- Whether reminders bring players back
  static Times GetAllNotificationTime();              // 0 for a kind that has none
  static double GetNearPushTime(const Times& times);  // minutes since the latest that is past, in halves; or -1
  void SendLoginAfterPushEvent();                     // once for each start

  void OnWake() override;

 private:
  void TryFirstEnableNotificationReward();
  Routine ReportLoginAfterPush();

  bool loginReported_ = false;
};

}  // namespace larkmoor
