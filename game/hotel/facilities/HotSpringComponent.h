#pragma once
#include "game/hotel/facilities/HotelBaseComponent.h"

namespace larkmoor {

class RoomComponent;

enum class eHotSpringStatus { Free, Used, Help };

// The pool that belongs to a room. While that room's guest bathes, orders are brought here.
class HotSpringComponent : public HotelBaseComponent {
 public:
  Ref<RoomComponent> TheRoom;
  Ref<Guest> TheGuest;  // who sets this and the status
  eHotSpringStatus Status = eHotSpringStatus::Free;

  void OnMapComponentsInited() override;
  void Reset() override;
  bool IsServedFromAfar() const override { return true; }

 private:
  eCanWorkReason CheckCanWork(Employee* worker) override;
  float TimeCost() const override { return 0; }
  void WorkStart(Employee* worker) override;
};

}  // namespace larkmoor
