#pragma once
#include "game/hotel/facilities/HotelBaseComponent.h"

namespace larkmoor {

// Where guests stop for a service on their way: a hat, a photograph, a taxi, a place for their car.
class HotelGuestComponent : public HotelBaseComponent {
 public:
  SpecialServiceType ServiceType() const { return SpecialServiceType(Data().toolCfg->SpecialServiceType); }

  bool TryAddGuest(Guest& guest);  // who calls for it
  bool RemoveGuest(Guest& guest);
  void OpenCarGate(float delayCloseTime);  // for at least so long, and while anybody waits

  void Reset() override;
  void Tick(float dt) override;
  bool IsServedFromAfar() const override { return true; }

 private:
  eCanWorkReason CheckCanWork(Employee* worker) override;
  void WorkStart(Employee* worker) override;
  void PlayEmployeeWork(Employee& worker) override;
  void WorkDone() override;
  Ref<Guest> CallingGuest() const;
  void SetGate(bool open);

  std::vector<Ref<Guest>> guests_;
  bool gateOpen_ = false;
  float gateRemainTime_ = 0;
};

}  // namespace larkmoor
