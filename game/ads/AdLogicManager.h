#pragma once
#include <string>

#include "game/ads/AdGates.h"
#include "game/ads/AdPlacements.h"
#include "game/config/AdTables.h"
#include "game/core/LocalizationManager.h"
#include "game/core/Manager.h"

namespace larkmoor {

// The rules for adverts: where one may be shown, and how often. What a video pays is the caller's to give, by a
// callback without an owner, since its window may be gone by then:
//
//   AdLogicManager::Instance().TryShowRewardedVideo(eAdReward::E_RecoverLife, [from](bool watched) {
//     if (watched) Rewards::Give({{ResourceId::Energy, 20}}, {ItemChangeReason::Ads}, from);
//   });
//
// Days begin at midnight UTC, by the device's clock. A placement without a row in tables/UserGroup/ad.json is refused.
class AdLogicManager : public Manager<AdLogicManager> {
 public:
  void Init();  // with the tables: says what they lack, and has the first interstitial loaded

  // --- Rewarded videos. One counts, and its interval begins, when it is started.
  bool ShouldShowRV(eAdReward pos, bool withBI = true);
  // False, and no call, if none may be shown. Else `done` is called exactly once, in a later frame.
  bool TryShowRewardedVideo(eAdReward pos, Callback<bool /*watched*/> done);

  bool IsRVUnlocked() const;
  bool IsRewardVideoReady() const;
  int GetRewardedVideoWatchCap(eAdReward pos) const;  // below 0: there is none
  int GetRewardedVideoWatchCount(eAdReward pos);      // today
  int GetRvCountLeft(eAdReward pos);                  // very many where there is no cap
  bool IsRewardedVideoMeetCap(eAdReward pos) { return GetRvCountLeft(pos) == 0; }
  int GetRewardedVideoCDinSeconds(eAdReward pos) const;  // the whole interval
  int GetRewardedVideoCDLeft(eAdReward pos);             // seconds
  bool IsRewardedVideoInCD(eAdReward pos) { return GetRewardedVideoCDLeft(pos) > 0; }
  std::string GetRewardedVideoCDLeftString(eAdReward pos);  // "02:05"
  std::string GetRVString(eAdReward pos);                   // that, or "Free"

  void SetRvCount(eAdReward pos, int count);
  void SetRvCd(eAdReward pos, int64_t lastWatched);  // in seconds; 0 ends the interval
  void RecordRewardedVideoCD(eAdReward pos);

  // --- Interstitials. Their counts and times belong to the device, not to the save.
  bool ShouldShowInterstitial(eAdInterstitial pos, bool withBI = true);
  bool TryShowInterstitial(eAdInterstitial pos);
  const AdInterstitial* GetAdInterstitialConfigs(eAdInterstitial pos) const;  // or none
  int GetIntersititailWatchCount(eAdInterstitial pos);                        // today
  void RecordBackgroundTime();
  void ResetAdCD();  // forgets all their counts and times
  std::string DEBUG_Get_InterstitialInfo();

  // Set it before sending the player to another screen and back, as to pay or to share: it spares them the next one.
  bool specialOrder = false;

  // --- Kinds that no feature shows so far; nothing refuses them until it registers a test.
  bool TryShowBannerInternal(const std::string& placement);
  bool TryShowMrecrInternal(const std::string& placement);
  bool TryShowOfferWallInternal(const std::string& placement, const std::string& provider, int waitMilliseconds,
                                Callback<bool> shown, Callback<bool> closed);

  // --- Of the tables
  int AdDeliveryTime() const;  // seconds that a video takes off a delivery
  int ReviveType() const;      // 1: a level may be saved by a video

  AdGates gates;
  int ValidShouleTotalCnt = 0;  // how often a video button has come into sight

  void InitImmediately() override;

 private:
  void AddVideoGates();
  void AddInterstitialGates();
  void TryToSetAdResetTime();
  void AddRewardedVideoWatchCount(eAdReward pos);
  void AddInterstitialWatchCount(eAdInterstitial pos);
  void ResetInterstitialCounts();
  bool IsIntersititailInCD(eAdInterstitial pos) const;
  Routine PreloadInterstitial();

  int64_t backgroundStartTime_ = 0;  // milliseconds
};

}  // namespace larkmoor
