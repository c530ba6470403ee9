#pragma once
#include "game/core/Manager.h"
#include "game/sdk/core/SDKEvents.h"

namespace larkmoor {

// Asks the server for the oldest game that may still play: once a day at most, and not in offline or protect mode.
class AppVersionCheck : public Manager<AppVersionCheck> {
 public:
  // Calls back once. Nobody is kept waiting: the answer is the last one known, and the server's serves the next call.
  // Only a game that was told to update waits for the server, for `nextWaitTimeWhenForce` seconds at its next start.
  void CheckAppVersion(Callback<AppUpdateResult> callback, float nextWaitTimeWhenForce);

  // {"google": 10200, "force": {"google": true}}; each value may also be a text.
  static AppUpdateResult Judge(std::string_view json, int versionCode);

 private:
  bool IsDue() const;
  void Ask(Callback<> onEnd, float nextWaitTimeWhenForce);

  AppUpdateResult versionStatus_ = AppUpdateResult::Newest;
  double asked_ = -1;  // game time
};

}  // namespace larkmoor
