#pragma once
#include <string>
#include <string_view>

#include "game/core/Manager.h"

namespace larkmoor {

// The game's end of the outside statistics: names the player to them as soon as a login has given an id, and hears
// their notices. Made when their provider has started.
class AnalyticsService : public Manager<AnalyticsService> {
 public:
  // From any thread. Neither is logged, for both may be secret.
  static void OnTokenReceived(std::string token);  // by which messages find this device
  static void OnMessageReceived(std::string_view message);

  void OnUpdate() override;

 private:
  bool userIdSet_ = false;
};

}  // namespace larkmoor
