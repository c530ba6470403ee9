#include "game/sdk/ads/AdConfig.h"

#include "engine/types/Json.h"
#include "game/sdk/assets/ResourcesManager.h"
#include "game/sdk/assets/TextAsset.h"
#include "game/sdk/core/Utils.h"

namespace larkmoor {
namespace {

constexpr char NetworksFile[] = "Configs/CommonConfig/adnetworks";
constexpr int AdsPluginInfo::*ShippedWeight[] = {&AdsPluginInfo::adsWeight, &AdsPluginInfo::interstitialWeight,
                                                 &AdsPluginInfo::offerwallWeight};

AdConfig::Weights Wanted(AdConfig::Weights weights) {
  std::erase_if(weights, [](const auto& entry) { return entry.second <= 0; });
  return weights;
}

template <class Value>
Value OrZero(const std::map<std::string, Value>& map, const std::string& key) {
  const auto found = map.find(key);
  return found == map.end() ? 0 : found->second;
}

}  // namespace

void AdConfig::InitImmediately() {
  if (const auto file = ResourcesManager::Instance().LoadResource<TextAsset>(NetworksFile)) {
    const JsonResult read = FromJson(networks_, file->text);
    if (!read) Log::Error(std::string(NetworksFile) + ": " + read.problem);
  }
  for (const AdsPluginInfo& network : networks_) {
    for (const auto* placements : {&network.rewarded, &network.interstitial}) {
      for (const AdPlacement& placement : *placements) floors_[placement.id] = placement.ecpmFloor;
    }
  }
  ReloadConfigs();
}

void AdConfig::ReloadConfigs() {
  for (const Table table : {Rewarded, Interstitial, Offerwall}) {
    const std::string stored = Utils::ReadFromLocal(Keys[table]);
    Weights weights;
    if (stored.empty() || !FromJson(weights, stored)) {
      if (!stored.empty()) Log::Warning(std::string("the preference ") + Keys[table] + " holds no weights");
      weights.clear();
      for (const AdsPluginInfo& network : networks_) weights[network.pluginName] = network.*ShippedWeight[table];
    }
    weights_[table] = Wanted(std::move(weights));
  }
  SyncAdConfig();
}

void AdConfig::Update(Table table, Weights weights) {
  weights = Wanted(std::move(weights));
  if (weights.empty()) return;
  weights_[table] = std::move(weights);
  SyncAdConfig();
}

void AdConfig::SyncAdConfig() const {
  for (const Table table : {Rewarded, Interstitial, Offerwall})
    Utils::SaveToLocal(Keys[table], ToJson(weights_[table]));
}

int AdConfig::GetWeightByPluginName(Table table, const std::string& name) const {
  return OrZero(weights_[table], name);
}

float AdConfig::GetEcpmFloorByAdPlacementID(const std::string& placement) const { return OrZero(floors_, placement); }

}  // namespace larkmoor
