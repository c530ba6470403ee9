#pragma once
#include "game/hotel/facilities/AttractionComponent.h"

namespace larkmoor {

// Cools the guests who arrive hot.
class FountainComponent : public AttractionComponent {
 public:
  FountainComponent() : AttractionComponent(GuestServiceState::NeedFountainCooling) {}

  bool TryAddGuest(Guest& guest) override;
  void Tick(float dt) override;

 private:
  void GiveGuestService(Guest& guest, float dt) override;
  void ShowRunning() override;
  void ShowRing();

  Ref<Image> ring_;  // the time that is left
  bool spraying_ = false;
};

}  // namespace larkmoor
