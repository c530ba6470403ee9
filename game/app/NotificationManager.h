#pragma once
#include "engine/platform/Device.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Tells players who are away what waits for them in the hotel.
class NotificationManager : public Manager<NotificationManager> {
 public:
  static bool IsUserNotificationEnabled() { return Device::HasScreen(); }

  void PushLocalNotifications();  // anew, as things are now
  void ClearNotifications();
  bool IsNotificationSettingOpen = false;  // the player has agreed to allow them
  // Not open yet: when players are asked to allow them, and their reward.
  bool TryPopOpenNotifyGuide() { return false; }
};

}  // namespace larkmoor
