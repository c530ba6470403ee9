#pragma once
#include "game/hotel/facilities/HotelBaseComponent.h"

namespace larkmoor {

enum class eSlotStatus { Free, Playing, Waiting };

// One of a row of slot machines, "Slot_1", "Slot_2" and so on, of which upgrades open more and more. A free one takes
// the next guest from their common line.
class SlotComponent : public HotelBaseComponent {
 public:
  eSlotStatus Status() const { return status_; }
  void OnCallAgain() { SetSlotStatus(eSlotStatus::Waiting); }
  void OnGuestExit();

  void Reset() override;
  void Tick(float dt) override;
  bool IsServedFromAfar() const override { return true; }

 private:
  bool IsIncluded() const override;
  eCanWorkReason CheckCanWork(Employee* worker) override;
  void WorkDone() override;
  void OnInitData() override { SetSlotStatus(status_); }
  void SetSlotStatus(eSlotStatus status);
  bool IsCalled() const;

  eSlotStatus status_ = eSlotStatus::Free;
  Ref<Guest> guest_;
};

}  // namespace larkmoor
