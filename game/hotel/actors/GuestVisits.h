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
  ServiceTriggerType Moment() const { return moment_; }  // the last one that they have come to
  Ref<HotelBaseComponent> Ahead() const;                 // its facility, until they have been served there
  // The facility that one with this plan goes to at that moment, if any.
  static Ref<HotelBaseComponent> Due(const HotelTimelineConfig& plan, ServiceTriggerType moment);

  // --- It is their turn
  void CallSpecialService();
  void CallVendingService();
  void CallSlotService(const Ref<SlotComponent>& slot);
  void PlaySlot(float seconds);
  void WatchingShow();

 private:
  bool SetOut();
  void GoOn(bool byTaxi = false);

  bool ToSpecialService();
  bool ToStagePoint();
  bool ToSlotMachines();
  bool ToVendingMachine();
  void DoCallSpecialService(HotelGuestComponent& facility);
  void AfterSpecialService(HotelGuestComponent& facility, bool byTaxi);
  void PlaySlotTimeOut();

  ServiceTriggerType moment_ = ServiceTriggerType::None;
  Ref<HotelBaseComponent> facility_;
  bool served_ = true;
  std::optional<float> playTime_;  // that is left of a game
};

}  // namespace larkmoor
