#pragma once
#include "game/core/Manager.h"
#include "game/sdk/plugins/Providers.h"

namespace larkmoor {

struct FirebaseState : Manager<FirebaseState> {
  bool Initialized = false;  // the statistics are ready; what is tracked before is dropped
};

// The outside statistics: named events, and how much a player's adverts have earned.
class FirebasePlugin : public IDataStatProvider {
 public:
  static constexpr char Key[] = "FireBase";

  void Initialize() override;
  void TrackEvent(std::string_view eventId, int64_t secondsInUTC, std::string_view info) override;
  std::string GetTrackeeID() const override { return "firebase"; }

  // In dollars. Each full cent is reported, and each threshold that the sum of the device's own day passes.
  void TrackAdRevenue(double revenue);

 private:
  void AddToRunningTotal(float revenue);
  void AddToTodaysTotal(float revenue);
};

}  // namespace larkmoor
