#pragma once
#include "game/hotel/facilities/AttractionComponent.h"

namespace larkmoor {

// A dancer and a singer take turns. Between their shows the audience calls for the next one.
class StageComponent : public AttractionComponent {
 public:
  StageComponent() : AttractionComponent(GuestServiceState::ToWatchShow) {}

  SpritePtr GetCurShowSprite() const;  // of the show that comes next
  void Tick(float dt) override;

 private:
  static constexpr float GuestHintDuration = 5;
  void GiveGuestService(Guest& guest, float dt) override;
  void ShowRunning() override;

  bool isDancerShowNext_ = true;
  float untilGuestHint_ = GuestHintDuration;
};

}  // namespace larkmoor
