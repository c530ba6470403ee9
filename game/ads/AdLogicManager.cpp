/*
 * Registers the tests for adverts and holds what the kinds share: the daily reset of counts,
 * values from the tables and the simpler kinds. InitImmediately adds the tests; Init looks at the
 * tables and starts the preload. Banner, Mrec and offerwall first ask the gates, and reach
 * AdsManager only if nothing refuses.
 */
#include "game/ads/AdLogicManager.h"

#include "game/config/AdConfigManager.h"
#include "game/sdk/ads/AdsManager.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"

// What all kinds of adverts share. The two main ones: RewardedVideos.cpp and Interstitials.cpp.
namespace larkmoor {

void AdLogicManager::InitImmediately() {
  AddVideoGates();
  AddInterstitialGates();
}

void AdLogicManager::Init() {
  // Only a warning: the preload starts all the same.
  if (!AdConfigManager::Instance().Base()) Log::Warning("no adverts: the player's group has no row in adbase");
  Start(PreloadInterstitial());
}

int AdLogicManager::AdDeliveryTime() const {
  const AdBase* base = AdConfigManager::Instance().Base();
  return base ? base->AdDeliveryTime : 0;
}

int AdLogicManager::ReviveType() const {
  const auto& rows = AdConfigManager::Instance().AdControlList;
  // Only the first row counts; an empty table gives 0, which isn't the 1 that allows saving a
  // level.
  return rows.empty() ? 0 : rows[0].ReviveType;
}

// Intervals run on across midnight.
void AdLogicManager::TryToSetAdResetTime() {
  StorageHotel& save = HotelSave();
  const Moment midnight = MidnightAfter(DeviceNow());
  // The save holds the end of the day being counted. At 23:59 the next midnight is still that one,
  // and nothing happens; at 00:01 it lies a day later, and the counts are cleared. A clock set
  // back clears nothing.
  if (save.adResetTime.When() >= midnight) return;
  save.adResetTime = midnight;
  save.adVideoWatchCount.Clear();
  save.adSettingWatchCount = 0;
  ResetInterstitialCounts();
}

bool AdLogicManager::TryShowBannerInternal(const std::string& placement) {
  if (!gates.Pass(AD_Type::Banner, placement, false)) return false;
  AdsManager::Instance().ShowBanner();
  return true;
}

bool AdLogicManager::TryShowMrecrInternal(const std::string& placement) {
  if (!gates.Pass(AD_Type::Mrec, placement, false)) return false;
  AdsManager::Instance().ShowMrec();
  return true;
}

bool AdLogicManager::TryShowOfferWallInternal(const std::string& placement, const std::string& provider,
                                              int waitMilliseconds, Callback<bool> shown, Callback<bool> closed) {
  if (!gates.Pass(AD_Type::OfferWall, placement, false)) return false;
  // Sent before the wall is asked for, so it counts attempts; a success has its own event below.
  BIManager::SendCommonMonetizationAdEvent(CommonMonetizationEventOfferwallAdDisplay, placement);
  BIManager::LocalBackupImmediately();
  return AdsManager::Instance().ShowOfferwall(provider, waitMilliseconds, shown, [=](bool success) {
    if (success) BIManager::SendCommonMonetizationAdEvent(CommonMonetizationEventOfferwallAdDisplaySuccess, placement);
    closed(success);
  });
}

}  // namespace larkmoor
