#pragma once
#include "game/hotel/actors/GuestPart.h"

namespace larkmoor {

class HotelGuestComponent;

// The facilities that a guest stops at on the way: a special service, the stage, the slot machines, a vending machine.
class GuestVisits : public GuestPart {
 public:
  using GuestPart::GuestPart;

  // They have come to this moment of their stay, and go on from it: by way of one facility if one is due, else at once.
  void Pass(ServiceTriggerType moment);

  // --- It is their turn
  void CallSpecialService();
  void CallVendingService();
  void CallSlotService(const Ref<SlotComponent>& slot);
  void PlaySlot(float seconds);
  void WatchingShow();

 private:
  bool TrySpecialService();
  bool TrySlotMachines();
  bool TryVendingMachine();
  void GoOn(bool byTaxi = false);

  bool ToStagePoint();
  void DoCallSpecialService(HotelGuestComponent& facility);
  void AfterSpecialService(HotelGuestComponent& facility, bool byTaxi);
  void PlaySlotTimeOut();

  ServiceTriggerType moment_ = ServiceTriggerType::None;
  Ref<HotelBaseComponent> facility_;
  std::optional<float> playTime_;  // that is left of a game
};

}  // namespace larkmoor
