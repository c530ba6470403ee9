#pragma once
#include "game/hotel/actors/GuestPart.h"

namespace larkmoor {

class LoverComponent;

// A special guest's visit: to a seat in the rest zone or at the table for two, where they order one thing after
// another.
class GuestSeat : public GuestPart {
 public:
  using GuestPart::GuestPart;

  void EnterToRestZone();
  void EnterToLoverZone();
  void Tick(float seconds);
  void TriggerCallService() { callNow_ = true; }
  void SetLoverEffect(bool shown);

 private:
  template <class Zone>
  Ref<Zone> Enter();
  void Sit(State state);
  void CallRestZoneService(int itemId);
  void CallLoverZoneService(int orderId);
  void DoCallLoverZoneService(LoverComponent& table, int orderId);

  Ref<HotelBaseComponent> zone_;
  size_t next_ = 0;  // of their orders
  float time_ = 0;   // since the last one
  bool callNow_ = false;
};

}  // namespace larkmoor
