#pragma once
#include "game/hotel/facilities/HotelBaseComponent.h"

namespace larkmoor {

// A seat for a guest who takes no room, and orders one thing after another.
class HotelRestZoneComponent : public HotelBaseComponent {
 public:
  void SetGuest(Ref<Guest> guest) { guest_ = std::move(guest); }  // none: gone

  void Reset() override;
  bool IsServedFromAfar() const override { return true; }

 private:
  eCanWorkReason CheckCanWork(Employee* worker) override;
  float TimeCost() const override { return 0; }
  void WorkStart(Employee* worker) override;

  Ref<Guest> guest_;
};

}  // namespace larkmoor
