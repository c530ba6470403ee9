/*
 * Decides whether an interstitial may play at a placement, plays it, and keeps the records on
 * which the next decision rests. TryShowInterstitial checks the privilege card, the day's limit
 * and the registered gates, then records the show and hands over to AdsManager. Counts and last
 * times are kept in the device's preferences for each placement, beside one last time shared by
 * them all. IsIntersititailInCD measures its waits from those times.
 */
#include <algorithm>
#include <cstdlib>

#include "engine/platform/Preferences.h"
#include "engine/types/Values.h"
#include "game/ads/AdLogicManager.h"
#include "game/config/AdConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/AdEvents.h"
#include "game/flow/UnlockManager.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/sdk/ads/AdsManager.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/core/Utils.h"
#include "game/shop/offers/windows/MergeRemoveAdsController.h"
#include "game/shop/weekly_card/PrivilegeCardModel.h"

// AdLogicManager's rules for interstitials.
namespace larkmoor {
namespace {

constexpr int64_t ShortestAbsence = 30'000;  // milliseconds in the background, after which one may greet the player
constexpr double PreloadPause = 2;

const std::string LastShowKey = "ad_Interstitial_last_show_time";
// The enum's number is part of the stored key, so renumbering eAdInterstitial would detach
// placements from their saved times and counts.
std::string LastShowKeyOf(eAdInterstitial pos) { return Format("ad_Interstitial_last_show_time_pos_{0}", int(pos)); }
std::string CountKeyOf(eAdInterstitial pos) { return Format("ad_Interstitial_pos_{0}", int(pos)); }

// Of an interval that began at the time under that key.
int64_t MillisecondsLeft(const std::string& key, int intervalSeconds) {
  // Text that holds no number is read as 0, which counts as never shown.
  const int64_t last = std::atoll(Preferences::Shared().GetText(key).c_str()), now = Utils::TotalMilliseconds();
  if (last == 0 || last > now) return 0;  // never, or under a wrong date
  // Shown at 100,000 with an interval of 60 seconds, at 130,000 there are 30,000 milliseconds
  // left.
  return std::max<int64_t>(0, last + intervalSeconds * 1000LL - now);
}

}  // namespace

void AdLogicManager::AddInterstitialGates() {
  using Pos = eAdInterstitial;
  // A test that returns true refuses the advert. A placement name that SetText can't convert is
  // refused without asking the test.
  const auto refuse = [this](AdGates::Reason reason, auto test) {
    gates.RegisterFailDelegate(AD_Type::Interstitial, reason, [test](const std::string& placement) {
      Pos pos{};
      return !SetText(pos, placement) || test(pos);
    });
  };
  // The flag is set when an interstitial or a rewarded video starts, and reading it here clears
  // it. It thus refuses one request, and a mere ShouldShowInterstitial can use it up.
  refuse(CommonMonetizationEventReasonAdMysteryPower, [this](Pos) { return std::exchange(specialOrder, false); });
  refuse(CommonMonetizationEventReasonAdNewuserlevel, [this](Pos pos) {
    const AdInterstitial* row = GetAdInterstitialConfigs(pos);
    return !row || !UnlockManager::IsArriveUnlockNode(row->UnlockLevel);
  });
  refuse(CommonMonetizationEventReasonAdCommonCooldown, [this](Pos pos) {
    // Counted from RecordBackgroundTime, and for this placement alone: after 29,999 milliseconds
    // away it still refuses, at 30,000 it no longer does.
    return pos == Pos::E_Background && Utils::TotalMilliseconds() - backgroundStartTime_ < ShortestAbsence;
  });
  refuse(CommonMonetizationEventReasonAdSeperateCooldown, [this](Pos pos) { return IsIntersititailInCD(pos); });
  refuse(CommonMonetizationEventReasonAdNofill, [](Pos) { return !AdsManager::Instance().IsInterstitialReady(); });
}

bool AdLogicManager::IsIntersititailInCD(eAdInterstitial pos) const {
  const AdInterstitial* row = GetAdInterstitialConfigs(pos);
  if (!row) return true;
  const AdBase& base = *AdConfigManager::Instance().Base();
  // All three waits must be over. With GcdInterstitial 60 and ShowInterval 300, an advert
  // elsewhere blocks this placement for a minute, its own last one for five.
  return GameClock().RealTime() < base.FreezeInterstitial || MillisecondsLeft(LastShowKey, base.GcdInterstitial) > 0 ||
         MillisecondsLeft(LastShowKeyOf(pos), row->ShowInterval) > 0;
}

Routine AdLogicManager::PreloadInterstitial() {
  // The pause comes before the first test too. While the paid gate refuses, it is asked again
  // every two seconds and nothing is loaded.
  do {
    co_await Seconds{PreloadPause};
  } while (gates.Fails(AD_Type::Interstitial, CommonMonetizationEventReasonAdPaid, {}));
  AdsManager::Instance().HandleLoad(AD_Type::Interstitial);
}

bool AdLogicManager::ShouldShowInterstitial(eAdInterstitial pos, bool withBI) {
  return gates.Pass(AD_Type::Interstitial, GetText(pos), withBI);
}

bool AdLogicManager::TryShowInterstitial(eAdInterstitial pos) {
  const AdInterstitial* row = GetAdInterstitialConfigs(pos);
  if (PrivilegeCardModel::Instance().IsRemoveInterAds()) return false;
  // The daily limit isn't one of the gates added here, so ShouldShowInterstitial alone doesn't
  // tell of it. With a limit of 3, counts 0 to 2 pass; a limit of 0 or less blocks the placement.
  // The gates are asked last, so a placement at its limit doesn't use up specialOrder.
  if (!row || GetIntersititailWatchCount(pos) >= row->LimitPerDay || !ShouldShowInterstitial(pos)) return false;
  const std::string placement = GetText(pos);
  BIManager::SendCommonMonetizationAdEvent(CommonMonetizationEventInterstitialAdDisplay, placement);
  BIManager::LocalBackupImmediately();
  specialOrder = true;
  // Counted before the advert plays, so the limit and both waits apply even if its end is never
  // reported.
  AddInterstitialWatchCount(pos);
  AudioManager::Instance().PauseAllMusic();
  // Holds its own copy of the placement and nothing of this call, since it runs after the function
  // has returned.
  const auto ended = [placement] {
    AudioManager::Instance().ResumeAllMusic();
    BIManager::SendCommonMonetizationAdEvent(CommonMonetizationEventInterstitialAdDisplaySuccess, placement);
    MergeRemoveAdsController::IsShowingInter =
        DialogueModel::Instance().isShowingDialog() || HotelWorldGuideManager::Instance().IsRunning();
  };
  AdsManager::Instance().PlayInterstitial(ended, placement);
  return true;
}

void AdLogicManager::AddInterstitialWatchCount(eAdInterstitial pos) {
  EventDispatcher::DispatchEvent(Events::WatchIntervalAd);
  Preferences& device = Preferences::Shared();
  device.SetInt(CountKeyOf(pos), GetIntersititailWatchCount(pos) + 1);
  // One reading of the clock serves both keys, so the shared wait and the placement's own begin
  // together. It is stored as text, which MillisecondsLeft parses.
  const std::string now = std::to_string(Utils::TotalMilliseconds());
  device.SetText(LastShowKeyOf(pos), now);
  device.SetText(LastShowKey, now);
}

const AdInterstitial* AdLogicManager::GetAdInterstitialConfigs(eAdInterstitial pos) const {
  return AdConfigManager::Instance().Interstitial(int(pos));
}

int AdLogicManager::GetIntersititailWatchCount(eAdInterstitial pos) {
  // A reset that is due must come before the read, or an old day's count would be held against
  // today's limit.
  TryToSetAdResetTime();
  return Preferences::Shared().GetInt(CountKeyOf(pos));
}

void AdLogicManager::RecordBackgroundTime() { backgroundStartTime_ = Utils::TotalMilliseconds(); }

// Removes the counts but not the last times, so a running cool-down goes on.
void AdLogicManager::ResetInterstitialCounts() {
  for (const eAdInterstitial pos : AllInterstitials) Preferences::Shared().Delete(CountKeyOf(pos));
}

void AdLogicManager::ResetAdCD() {
  ResetInterstitialCounts();
  Preferences::Shared().Delete(LastShowKey);
  // With the times gone as well, MillisecondsLeft finds nothing to wait for. The wait for
  // FreezeInterstitial goes by the game clock and isn't changed.
  for (const eAdInterstitial pos : AllInterstitials) Preferences::Shared().Delete(LastShowKeyOf(pos));
}

std::string AdLogicManager::DEBUG_Get_InterstitialInfo() {
  const AdBase* base = AdConfigManager::Instance().Base();
  // Whole seconds, cut off: a 0 can still hide up to 999 milliseconds of waiting.
  std::string text = Format("gcd:{0}\n", base ? MillisecondsLeft(LastShowKey, base->GcdInterstitial) / 1000 : 0);
  for (const eAdInterstitial pos : AllInterstitials) {
    const AdInterstitial* row = GetAdInterstitialConfigs(pos);
    if (!row) continue;
    text +=
        Format("{0}:cd:{1},times:{2}/{3}\n", int(pos), MillisecondsLeft(LastShowKeyOf(pos), row->ShowInterval) / 1000,
               GetIntersititailWatchCount(pos), row->LimitPerDay);
  }
  return text;
}

}  // namespace larkmoor
