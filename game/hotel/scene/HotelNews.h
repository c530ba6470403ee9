#pragma once
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

class HotelBaseComponent;
struct HotelWorldMapConfig;

// Shows before a level what has become of the hotel since the last one: the old background dissolves once its place in
// the home has been decorated, and upgrades fly from their delivery box to the facilities.
class HotelNews : public Component {
 public:
  void Init(const HotelWorldMapConfig& map);

  void TryChangeBg();
  void ShowChangeBg(Callback<> then);
  void ShowUpgrades(Callback<> then);

 private:
  using Facilities = std::vector<Ref<HotelBaseComponent>>;
  bool ShouldShowChangeBg() const;
  Routine Deliver(Facilities upgraded, Facilities unlocked, Callback<> then);

  const HotelWorldMapConfig* map_ = nullptr;
  Ref<SceneObject> oldBg_;
};

}  // namespace larkmoor
