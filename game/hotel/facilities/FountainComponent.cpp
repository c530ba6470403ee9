/*
 * Runs an attraction that cools its guests. The base class decides who is let in and how much time
 * remains; this class adds the cooling and the looks. ShowRunning switches spray, aura, sound and
 * water, and finds the ring that Tick then empties.
 */
#include "game/hotel/facilities/FountainComponent.h"

#include "engine/ui/Image.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/actors/SkeletonController.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

constexpr float AuraSeconds = 2;

}  // namespace

bool FountainComponent::TryAddGuest(Guest& guest) {
  if (!AttractionComponent::TryAddGuest(guest)) return false;
  guest.SetSortingOrder(guest.SortingOrder() - 1);  // behind the water
  return true;
}

void FountainComponent::GiveGuestService(Guest& guest, float dt) { guest.Cooling(dt); }

void FountainComponent::Tick(float dt) {
  AttractionComponent::Tick(dt);
  // A remainder below zero, say -0.1, is drawn as an empty ring.
  if (ring_) ring_->fillAmount = std::max(RemainingPart(), 0.f);
}

void FountainComponent::ShowRunning() {
  ShowRing();
  Art().SetShown("Fountain/vfx_spray", IsRunning());
  if (const auto aura = Scene().Find("Hotel/BackgroundLayer/LayerMiddleBack/Fountain/Image")) {
    // A fade still under way would pull against the new one.
    KillTweens(aura);
    Fade(aura, IsRunning() ? 1 : 0, AuraSeconds);
  }
  if (IsRunning()) AudioManager::Instance().PlaySound("sfx_Level_Fountain");

  const auto water = SkeletonController::Of(Art().FindObject("Fountain"));
  // The exchange stores the new state and returns the old one, so the water's clip changes once
  // per turn. Without water the first test ends it and spraying_ stays as it was.
  if (!water || std::exchange(spraying_, IsRunning()) == IsRunning()) return;
  if (IsRunning()) {
    water->Play("appear", false, {water.Get(), [water] { water->PlayLoop("loop"); }});
  } else {
    water->PlayOnece("disappear");
  }
}

void FountainComponent::ShowRing() {
  const auto timer = Scene().MapUILayer->Find("FountainTimer/WorkTimer");
  if (!timer) return;
  timer->SetActive(IsRunning());
  // The ice group wins where the timer has one. With neither group, all children go dark and ring_
  // is null, which Tick allows for.
  const auto ice = timer->Find("IceGroup"), chosen = ice ? ice : timer->Find("NormalGroup");
  for (const auto& group : timer->Children()) group->SetActive(group == chosen);
  ring_ = chosen ? chosen->Find<Image>("FillArea") : nullptr;
}

}  // namespace larkmoor
