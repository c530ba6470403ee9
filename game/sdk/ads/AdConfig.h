#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/types/Record.h"
#include "game/core/Manager.h"
#include "game/sdk/ads/AdsUnitDefine.h"

namespace larkmoor {

struct AdPlacement {
  RECORD(AdPlacement)
  FIELD(id, std::string);  // the network's name for the advert unit
  FIELD(ecpmFloor, float) = 0;
};

// One network of content/tables/CommonConfig/adnetworks.json.
struct AdsPluginInfo {
  RECORD(AdsPluginInfo)
  FIELD(pluginName, std::string);
  FIELD(heavy, bool) = false;  // too much for a weak device
  FIELD(adsWeight, int) = 0;   // for rewarded videos
  FIELD(interstitialWeight, int) = 0;
  FIELD(offerwallWeight, int) = 0;
  FIELD(rewarded, std::vector<AdPlacement>);
  FIELD(interstitial, std::vector<AdPlacement>);
  FIELD(banner, std::vector<AdPlacement>);
  FIELD(mrec, std::vector<AdPlacement>);
};

// The advert networks, how much each is wanted, and what their placements must earn. Weights are kept on the device;
// the shipped ones only count where none can be read there.
class AdConfig : public Manager<AdConfig> {
 public:
  using Weights = std::map<std::string, int>;  // by network, all above 0
  enum Table { Rewarded, Interstitial, Offerwall, Tables };
  // In the preferences, and in the remote configuration.
  static constexpr const char* Keys[Tables] = {"ad/global", "ad/globalinterstitial", "ad/globalofferwall"};

  const std::vector<AdsPluginInfo>& Networks() const { return networks_; }
  const Weights& GetWeights(Table table) const { return weights_[table]; }
  int GetWeightByPluginName(Table table, const std::string& name) const;  // 0 if it has none
  float GetEcpmFloorByAdPlacementID(const std::string& placement) const;  // likewise

  // Weights of which none is above 0 change nothing.
  void UpdateAdConfig(Weights weights) { Update(Rewarded, std::move(weights)); }
  void UpdateInterstitialConfig(Weights weights) { Update(Interstitial, std::move(weights)); }
  void UpdateOfferwallConfig(Weights weights) { Update(Offerwall, std::move(weights)); }
  void ReloadConfigs();

  void InitImmediately() override;

 private:
  void Update(Table table, Weights weights);
  void SyncAdConfig() const;

  std::vector<AdsPluginInfo> networks_;
  std::array<Weights, Tables> weights_;
  std::map<std::string, float> floors_;
};

}  // namespace larkmoor
