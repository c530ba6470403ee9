#pragma once
#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "game/sdk/ads/AdsUnitDefine.h"

namespace larkmoor {

// What providers tell the AdsManager, on the main thread only: one that hears its network elsewhere uses PostToMain.
struct AdsEventDispatcher {
  engine::Signal<const AdsUnitDefine&, bool /*loaded*/> onAdsLoadFinish;
  engine::Signal<const AdsUnitDefine&, bool /*available*/> onAdsAvailabilityChanged;
  engine::Signal<const AdsUnitDefine&> onAdsImpression, onAdsClick;
  // Once for each PlayAds that has answered true, also if the advert could not be displayed after all.
  engine::Signal<const AdsUnitDefine&> onAdsPlayFinish;
};

// A banner or a medium rectangle: an advert that stands beside the game.
struct AdView {
  bool shown = false;
  std::optional<engine::Vec2> position;  // from the middle of the screen; none: its usual place
  std::optional<float> width;
};

// The game's side of one advert service.
class IAdsProvider : public engine::Component {
 public:
  virtual void Initialize(AdsEventDispatcher& events) = 0;  // and begins to load
  virtual void HandleLoad(AD_Type type) = 0;
  virtual bool IsAdsReady(AD_Type type) const = 0;
  virtual bool PlayAds(const AdsUnitDefine& unit, const std::string& placement) = 0;
  virtual void SetView(AD_Type type, const AdView& view) = 0;
  virtual void SetMuted(bool muted) = 0;
  virtual bool IsMuted() const = 0;
  virtual void SetTestDeviceAdvertisingIdentifiers(const std::string& adid) = 0;
  virtual void SpendCurrency() {}  // settles what an offer wall owes
};

}  // namespace larkmoor
