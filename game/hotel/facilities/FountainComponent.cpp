#include "game/hotel/facilities/FountainComponent.h"

#include "engine/ui/Image.h"
#include "game/core/Format.h"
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
  if (ring_) ring_->fillAmount = std::max(RemainingPart(), 0.f);
}

void FountainComponent::ShowRunning() {
  ShowRing();
  Art().SetShown("Fountain/vfx_spray", IsRunning());
  if (const auto aura = Scene().Find("Hotel/BackgroundLayer/LayerMiddleBack/Fountain/Image")) {
    KillTweens(aura);
    Fade(aura, IsRunning() ? 1 : 0, AuraSeconds);
  }
  if (IsRunning()) AudioManager::Instance().PlaySound("sfx_Level_Fountain");

  const auto water = SkeletonController::Of(Art().FindObject("Fountain"));
  if (!water) return;
  const int look = Art().ShownLevel() + 1;
  if (IsRunning()) {
    water->Play(Format("{0}_appear", look), false, {water.Get(), [=] { water->PlayLoop(Format("{0}_loop", look)); }});
  } else {
    water->PlayOnece(Format("{0}_disappear", look));
  }
}

void FountainComponent::ShowRing() {
  const auto timer = Scene().MapUILayer->Find("FountainTimer/WorkTimer");
  if (!timer) return;
  timer->SetActive(IsRunning());
  const auto ice = timer->Find("IceGroup"), chosen = ice ? ice : timer->Find("NormalGroup");
  for (const auto& group : timer->Children()) group->SetActive(group == chosen);
  ring_ = chosen ? chosen->Find<Image>("FillArea") : nullptr;
}

}  // namespace larkmoor
