/*
 * Decides whether an advert may be shown by running the tests registered for its kind. Pass takes
 * the first reason that Refusal finds and remembers it by placement, so that the trace tells
 * changes only. If asked to, it hands the refusal on to Report, which sends it after a pause.
 */
#include "game/ads/AdGates.h"

#include "engine/app/Trace.h"
#include "engine/types/Values.h"
#include "game/sdk/ads/AdsUnitDefine.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/core/DelayActionManager.h"

namespace larkmoor {
namespace {

constexpr AdGates::Reason None = CommonMonetizationEventReasonAdNone;

// Buttons ask every second and the HUD every few; for them to be reported once, the pause must be longer than that.
int QuietMilliseconds(AD_Type kind, AdGates::Reason reason) {
  const bool video = kind == AD_Type::RewardVideo;
  switch (reason) {
    case CommonMonetizationEventReasonAdNewuserlevel:
    case CommonMonetizationEventReasonAdSeperateCooldown:
      return video ? 5100 : 1000;
    case CommonMonetizationEventReasonAdOverdisplay:
      return video ? 5100 : 0;
    case CommonMonetizationEventReasonAdNofill:
      return video ? 5200 : 1000;
    case CommonMonetizationEventReasonAdPaid:
    case CommonMonetizationEventReasonAdMysteryPower:
      return video ? 0 : 1000;
    default:
      return 0;
  }
}

void Report(AD_Type kind, const std::string& placement, AdGates::Reason reason) {
  // Banners and the other kinds have no event here, so their refusals go unreported even with
  // `withBI`.
  if (kind != AD_Type::RewardVideo && kind != AD_Type::Interstitial) return;
  const auto type = kind == AD_Type::RewardVideo ? CommonMonetizationEventRewardVideoShouldNotDisplay
                                                 : CommonMonetizationEventInterstitialAdShouldNotDisplay;
  // The key is the placement without the reason, so all refusals there share one pause. The lambda
  // copies what it needs, as it may run after this call has returned.
  DelayActionManager::DebounceInMainThread(placement, QuietMilliseconds(kind, reason),
                                           [=] { BIManager::SendCommonMonetizationAdEvent(type, placement, reason); });
}

}  // namespace

void AdGates::RegisterFailDelegate(AD_Type kind, Reason reason, FailDelegate test) {
  fails_[kind][reason] = std::move(test);
}

bool AdGates::Fails(AD_Type kind, Reason reason, const std::string& placement) const {
  // The order matters: at() throws on a missing key. Where no test is registered, nothing fails.
  return fails_.contains(kind) && fails_.at(kind).contains(reason) && fails_.at(kind).at(reason)(placement);
}

AdGates::Reason AdGates::Refusal(AD_Type kind, const std::string& placement) const {
  if (!fails_.contains(kind)) return None;
  // Before all others, since asking uses it up: it is meant for the very next interstitial.
  constexpr Reason SpecialOrder = CommonMonetizationEventReasonAdMysteryPower;
  if (kind == AD_Type::Interstitial && Fails(kind, SpecialOrder, placement)) return SpecialOrder;
  // A map runs by rising key: if two tests refuse, the smaller reason is returned and the later
  // test isn't called.
  for (const auto& [reason, fails] : fails_.at(kind)) {
    if (fails(placement)) return reason;
  }
  return None;
}

bool AdGates::Pass(AD_Type kind, const std::string& placement, bool withBI) {
  const Reason reason = Refusal(kind, placement);
  // None is stored as well, so a refusal after a pass is news again: of the reasons A, A, None, A
  // the second is kept quiet and the last is told.
  const bool news = std::exchange(last_[placement], reason) != reason;
  if (reason == None) return true;
  if (news) Trace::Tell("no advert", placement + " " + GetText(reason));
  if (withBI) Report(kind, placement, reason);
  return false;
}

}  // namespace larkmoor
