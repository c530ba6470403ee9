/*
 * Alternates a dancer and a singer on top of the attraction's own running and waiting. While the
 * stage rests, a random member of the audience hints at the coming show every few seconds.
 */
#include "game/hotel/facilities/StageComponent.h"

#include "engine/ui/Image.h"
#include "game/config/ConfigSprite.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/actors/SkeletonController.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {

SpritePtr StageComponent::GetCurShowSprite() const {
  return ConfigSprite(isDancerShowNext_ ? "hotel/icon_singer" : "hotel/icon_singer2");
}

void StageComponent::GiveGuestService(Guest& guest, float) { guest.WatchingShow(); }

void StageComponent::Tick(float dt) {
  AttractionComponent::Tick(dt);
  const auto& audience = GuestsList();
  // The countdown moves only while the stage rests and somebody is watching. It isn't reset by a
  // show, so it goes on from where it stopped.
  if (IsRunning() || audience.empty() || (untilGuestHint_ -= dt) > 0) return;
  untilGuestHint_ = GuestHintDuration;
  audience[size_t(GameRandom().Int(0, int64_t(audience.size())))]->HintStageRequest(GetCurShowSprite());
}

void StageComponent::ShowRunning() {
  const auto play = [&](std::string_view part, std::string_view animation) {
    if (const auto figure = SkeletonController::Of(Art().FindObject(part))) figure->PlayLoop(animation);
  };
  Art().SetShown("Dancer", IsRunning() && isDancerShowNext_);
  Art().SetShown("Singer", IsRunning() && !isDancerShowNext_);
  play("Stage", IsRunning() ? "Loop" : "Idle");
  if (IsRunning()) {
    isDancerShowNext_ ? play("Dancer", "dance") : play("Singer", "animation");
    // The turn passes on after the figures are set, so the icon below already tells of the
    // following show. Every call while running passes it on, so an extra call would skip a
    // performer.
    isDancerShowNext_ = !isDancerShowNext_;
    AudioManager::Instance().PlaySound("sfx_Level_Show");
  }
  Art().SetShown("CallHint", !IsRunning() && Art().ShownUnlocked());
  if (const auto icon = Art().FindObject("CallHint/Timer/ItemImage")) icon->Get<Image>()->sprite = GetCurShowSprite();
}

}  // namespace larkmoor
