/*
 * Looks ten times a second whether an advert's button could be used, and reports the moment when
 * that becomes true. The base class does the timing and spots the change, while its subclasses say
 * what counts as offered and which event to send. Bind puts a monitor on a button or gives the
 * present one new values.
 */
#include "game/ads/AdPlacementMonitor.h"

#include <cmath>

#include "engine/render/DrawList.h"
#include "engine/types/Values.h"
#include "engine/ui/Button.h"
#include "game/ads/AdLogicManager.h"
#include "game/sdk/analytics/BIManager.h"

namespace larkmoor {

void AdPlacementMonitor::OnWake() {
  constexpr double Pause = 0.1;
  Repeat("check", Pause, Pause, [this] { Check(); });
}

void AdPlacementMonitor::Check() {
  if (!Active()) return;
  const auto button = Get<Button>();
  // customCheck_ comes last, so it runs only if all else holds; an empty one is skipped, as
  // calling it would throw.
  const bool exposed =
      button && button->Active() && button->Usable() && IsOffered() && (!customCheck_ || customCheck_());
  // Only a change from false to true goes on: false, true, true, false, true reports twice.
  if (std::exchange(validShould_, exposed) || !exposed) return;
  Report();
  ++AdLogicManager::Instance().ValidShouleTotalCnt;
}

void AdRewardedVideoPlacementMonitor::Bind(SceneObject& button, eAdReward pos, CustomCheck check) {
  const auto monitor = button.GetOrAdd<AdRewardedVideoPlacementMonitor>();
  // Another placement is a new offer and is reported even if the button stayed in sight; binding
  // the same one again isn't.
  if (std::exchange(monitor->pos_, pos) != pos) monitor->validShould_ = false;
  monitor->customCheck_ = std::move(check);
}

bool AdRewardedVideoPlacementMonitor::IsOffered() const {
  constexpr float UnitsPerWorldUnit = 100;
  const Vec2 place = Object().WorldPosition() * UnitsPerWorldUnit;  // from the middle of the screen
  // The button's position counts, not its edges: on a canvas 1000 wide, x = 4.9 is inside and 5.1
  // outside. The video is asked for with `withBI` false, or this polling would report refusals.
  return std::abs(place.x) < CanvasArea.width / 2 && std::abs(place.y) < CanvasArea.height / 2 &&
         AdLogicManager::Instance().ShouldShowRV(pos_, false);
}

void AdRewardedVideoPlacementMonitor::Report() const {
  BIManager::SendCommonMonetizationAdEvent(CommonMonetizationEventRewardVideoShouldDisplay, GetText(pos_));
}

void AdOfferWallPlacementMonitor::Bind(SceneObject& button, std::string placement, CustomCheck check) {
  const auto monitor = button.GetOrAdd<AdOfferWallPlacementMonitor>();
  monitor->placement_ = std::move(placement);
  monitor->customCheck_ = std::move(check);
}

void AdOfferWallPlacementMonitor::Report() const {
  BIManager::SendCommonMonetizationAdEvent(CommonMonetizationEventOfferwallAdShouldDisplay, placement_);
}

}  // namespace larkmoor
