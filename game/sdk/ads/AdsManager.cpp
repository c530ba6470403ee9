#include "game/sdk/ads/AdsManager.h"

#include <algorithm>

#include "game/core/Format.h"
#include "game/sdk/ads/AdConfig.h"
#include "game/sdk/ads/MediationPlugin.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/plugins/SDK.h"

namespace larkmoor {
namespace {

void LogAdEvent(const AdsUnitDefine& unit, AD_Event_Type event) {
  if (const auto& social = SDK::GetInstance().loginService) social->LogAdEvent(unit.m_Type, event);
}

}  // namespace

void AdsManager::Initialize(bool isLowPowerDevice) {
  if (std::exchange(initialized_, true)) return;
  using Unit = const AdsUnitDefine&;
  events_.onAdsLoadFinish.Add(this, &AdsManager::OnAdsLoadFinish);
  events_.onAdsAvailabilityChanged.Add(this, &AdsManager::OnAdsAvailabilityChanged);
  events_.onAdsPlayFinish.Add(this, [this](Unit unit) { Answer(unit.m_Need_Reward); });
  events_.onAdsImpression.Add([](Unit unit) { LogAdEvent(unit, AD_Event_Type::Impression); });
  events_.onAdsClick.Add([](Unit unit) { LogAdEvent(unit, AD_Event_Type::Click); });

  for (const AdsPluginInfo& network : AdConfig::Instance().Networks()) {
    if (network.pluginName != MediationPlugin::Name || (isLowPowerDevice && network.heavy)) continue;
    const auto adapter = Object().Add<MediationPlugin>();
    adapter->Configure(network);
    providers_[network.pluginName] = adapter;
  }
  if (providers_.empty()) Log::Warning("no advert network is configured");
  for (const auto& [name, provider] : providers_)
    Guarded(name, [&, started = provider] { started->Initialize(events_); });
}

void AdsManager::Clear() {
  events_.onAdsLoadFinish.Clear();
  events_.onAdsPlayFinish.Clear();
  rewardReady_.clear();
  interstitialReady_.clear();
  Answer(false);
}

bool AdsManager::IsReady(AD_Type type) const {
  const Units& units = type == AD_Type::RewardVideo ? rewardReady_ : interstitialReady_;
  return !playing_ && APIManager::Instance().HasNetwork() && !units.empty() &&
         providers_.at(units.front().m_PluginName)->IsAdsReady(type);
}

void AdsManager::HandleLoad(AD_Type type) {
  for (const auto& [name, provider] : providers_) provider->HandleLoad(type);
}

void AdsManager::OnAdsLoadFinish(const AdsUnitDefine& unit, bool loaded) {
  if (!loaded || (unit.m_Type != AD_Type::RewardVideo && unit.m_Type != AD_Type::Interstitial)) return;
  Ready(unit.m_Type).push_back(unit);
  AdDispatcher::SortAdUnits(Ready(unit.m_Type));
}

void AdsManager::OnAdsAvailabilityChanged(const AdsUnitDefine& unit, bool available) {
  if (available) return;
  std::erase_if(Ready(unit.m_Type), [&](const AdsUnitDefine& kept) { return kept.m_PluginName == unit.m_PluginName; });
}

void AdsManager::PlayReward(Callback<bool> done, const std::string& placement) {
  Play(AD_Type::RewardVideo, std::move(done), placement);
}

void AdsManager::PlayInterstitial(Callback<> done, const std::string& placement) {
  Play(
      AD_Type::Interstitial, [done](bool) { done(); }, placement);
}

void AdsManager::Play(AD_Type type, Callback<bool> done, const std::string& placement) {
  if (!IsReady(type)) return After(0, [done] { done(false); });
  const AdsUnitDefine unit = *AdDispatcher::PickAdsUnitDefine(Ready(type), true);
  playing_ = true;
  done_ = std::move(done);
  if (!providers_.at(unit.m_PluginName)->PlayAds(unit, placement)) Answer(false);
}

// It counts as playing until the game has heard, so that nothing slips in between.
void AdsManager::Answer(bool watched) {
  if (!playing_) return;
  After(0, [this, watched, done = std::exchange(done_, {})] {
    playing_ = false;
    done(watched);
  });
}

bool AdsManager::IsOfferwallReady(const std::string& provider) const {
  return APIManager::Instance().HasNetwork() && providers_.contains(provider) &&
         providers_.at(provider)->IsAdsReady(AD_Type::OfferWall);
}

bool AdsManager::ShowOfferwall(const std::string& provider, int waitMilliseconds, Callback<bool> shown,
                               Callback<bool> closed) {
  if (!IsOfferwallReady(provider)) {
    shown(false);
    return false;
  }
  return providers_.at(provider)->PlayAds({.m_Type = AD_Type::OfferWall,
                                           .show_pre_callback = shown,
                                           .show_post_callback = closed,
                                           .m_wait_request_millisecond = waitMilliseconds},
                                          {});
}

void AdsManager::SpendCurrency() {
  for (const auto& [name, provider] : providers_) provider->SpendCurrency();
}

void AdsManager::SetMuted(bool muted) {
  for (const auto& [name, provider] : providers_) provider->SetMuted(muted);
}

bool AdsManager::IsMuted() const {
  return std::ranges::any_of(providers_, [](const auto& entry) { return entry.second->IsMuted(); });
}

void AdsManager::SetTestDeviceAdvertisingIdentifiers(const std::string& adid) {
  if (adid.empty()) return;
  for (const auto& [name, provider] : providers_) provider->SetTestDeviceAdvertisingIdentifiers(adid);
}

std::string AdsManager::Status(const Units& units) {
  std::string text;
  for (const AdsUnitDefine& unit : units)
    text += Format("{0} | {1} | {2}\n", unit.m_PluginName, unit.m_EcpmFloor, unit.m_Weight);
  return text;
}

}  // namespace larkmoor
