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
  // Not open yet: the window that asks players to allow them.
  bool TryPopOpenNotifyGuide() { return false; }
};

}  // namespace larkmoor
