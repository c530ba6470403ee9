#pragma once
#include <map>

#include "game/core/Manager.h"
#include "game/sdk/ads/IAdsProvider.h"

namespace larkmoor {

// Keeps the adverts that the providers have loaded, and shows the best one. Whether one may be shown is not asked
// here: features go through AdLogicManager.
class AdsManager : public Manager<AdsManager> {
 public:
  void Initialize(bool isLowPowerDevice);  // only the first call counts
  void Clear();                            // no more adverts; who waits for one gets the answer

  // None is ready without a network, or while another is being played.
  bool IsRewardReady() const { return IsReady(AD_Type::RewardVideo); }
  bool IsInterstitialReady() const { return IsReady(AD_Type::Interstitial); }
  bool IsPlaying() const { return playing_; }
  void HandleLoad(AD_Type type);

  // `done` is called exactly once, in a later frame, whatever happens. It may start the next advert.
  void PlayReward(Callback<bool /*watched*/> done, const std::string& placement);
  void PlayInterstitial(Callback<> done, const std::string& placement);

  void ShowBanner() { Change(AD_Type::Banner, &AdView::shown, true); }
  void HideBanner() { Change(AD_Type::Banner, &AdView::shown, false); }
  void ShowMrec() { Change(AD_Type::Mrec, &AdView::shown, true); }
  void HideMrec() { Change(AD_Type::Mrec, &AdView::shown, false); }
  void UpdateBannerPosition(Vec2 position) { Change(AD_Type::Banner, &AdView::position, position); }
  void UpdateMRECPosition(Vec2 position) { Change(AD_Type::Mrec, &AdView::position, position); }
  void SetBannerWidth(float width) { Change(AD_Type::Banner, &AdView::width, width); }

  bool IsOfferwallReady(const std::string& provider) const;
  bool ShowOfferwall(const std::string& provider, int waitMilliseconds, Callback<bool> shown, Callback<bool> closed);
  void SpendCurrency();

  void SetMuted(bool muted);
  bool IsMuted() const;
  void SetTestDeviceAdvertisingIdentifiers(const std::string& adid);

  int RewardBufferCount() const { return int(rewardReady_.size()); }
  std::string RewardVideoStatus() const { return Status(rewardReady_); }  // "provider | floor | weight", a line each
  std::string InterstitialStatus() const { return Status(interstitialReady_); }

 private:
  using Units = std::vector<AdsUnitDefine>;
  static std::string Status(const Units& units);
  Units& Ready(AD_Type type) { return type == AD_Type::RewardVideo ? rewardReady_ : interstitialReady_; }
  bool IsReady(AD_Type type) const;
  void Play(AD_Type type, Callback<bool> done, const std::string& placement);
  void Answer(bool watched);
  void OnAdsLoadFinish(const AdsUnitDefine& unit, bool loaded);
  void OnAdsAvailabilityChanged(const AdsUnitDefine& unit, bool available);

  template <class Field, class Value>
  void Change(AD_Type type, Field AdView::*field, Value value) {
    views_[type].*field = value;
    for (const auto& [name, provider] : providers_) provider->SetView(type, views_[type]);
  }

  AdsEventDispatcher events_;
  std::map<std::string, Ref<IAdsProvider>> providers_;
  std::map<AD_Type, AdView> views_;
  Units rewardReady_, interstitialReady_;  // the best first
  Callback<bool> done_;
  bool initialized_ = false, playing_ = false;
};

}  // namespace larkmoor
