#pragma once
#include "game/hotel/facilities/HotelBaseComponent.h"

namespace larkmoor {

// A desk. Its name says which: "ReceptionCheckIn", "ReceptionCheckOut", or "Reception" for both.
class HotelReceptionComponent : public HotelBaseComponent {
 public:
  bool TakesTap(Employee&) override { return true; }  // a guest may have come by the time she is there

 private:
  eCanWorkReason CheckCanWork(Employee* worker) override;
  void WorkDone() override;
};

}  // namespace larkmoor
