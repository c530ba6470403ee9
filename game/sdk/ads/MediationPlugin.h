#pragma once
#include <map>

#include "game/sdk/ads/HouseAds.h"

namespace larkmoor {

struct AdsPluginInfo;

// The adapter to the advert network. It keeps one advert of each format loaded, and passes on what becomes of it.
class MediationPlugin : public IAdsProvider {
 public:
  static constexpr char Name[] = "House";

  void Configure(const AdsPluginInfo& info);

  void Initialize(AdsEventDispatcher& events) override;
  void HandleLoad(AD_Type type) override;  // interstitials are only loaded once they have been asked for
  bool IsAdsReady(AD_Type type) const override;
  bool PlayAds(const AdsUnitDefine& unit, const std::string& placement) override;
  void SetView(AD_Type type, const AdView& view) override;
  void SetMuted(bool muted) override { HouseAds::Instance().muted = muted; }
  bool IsMuted() const override { return HouseAds::Instance().muted; }
  void SetTestDeviceAdvertisingIdentifiers(const std::string& adid) override { HouseAds::Instance().testDevice = adid; }

 private:
  struct AdFormat {
    std::string unitId;
    int failures = 0;  // loads in a row
  };
  void Load(AD_Type type);
  void OnNotice(AD_Type type, HouseAds::Notice notice);
  void HandOverPlayerId();
  AdsUnitDefine UnitOf(AD_Type type) const;

  AdsEventDispatcher* events_ = nullptr;
  std::map<AD_Type, AdFormat> formats_;  // those that are configured
  std::string placement_;                // of the advert that is shown
  bool m_Need_Reward = false;
};

}  // namespace larkmoor
