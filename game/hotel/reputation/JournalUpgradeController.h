#pragma once
#include "game/rewards/Rewards.h"
#include "game/rewards/Underway.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

struct HotelReputation;

// Tells of a hotel's new star and shows what it brings, which the player has already.
class JournalUpgradeController : public UIWindow {
 public:
  // `onLvUpEnd` follows once, when the gifts have arrived; not if the notice is swept away with its scene.
  static void Open(const HotelReputation& level, const Rewards::Items& granted, Callback<> onLvUpEnd);
  void SetData(const HotelReputation& level, const Rewards::Items& granted, Callback<> onLvUpEnd);

  void PrivateAwake() override;
  void OnAndroidBackDown() override { Collect(); }

 private:
  void Collect();

  Rewards::Items granted_;
  std::vector<Underway> underway_;
  Callback<> onLvUpEnd_;
};

}  // namespace larkmoor
