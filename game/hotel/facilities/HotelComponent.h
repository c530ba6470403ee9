#pragma once
#include "game/hotel/facilities/HotelBaseComponent.h"

namespace larkmoor {

class SkeletonController;

// Where the waiter gets things: a shelf, a machine, a bar.
class HotelComponent : public HotelBaseComponent {
 public:
  bool TakesTap(Employee&) override { return true; }
  bool CanFinishNow() const override { return IsWorking(); }
  void FinishNow() override;  // and fills its stock

 private:
  void OnInitData() override;
  void ShowWorking(bool working) override;
  void OnWorkProgressChange(float progress) override;

  Ref<SkeletonController> bartender_;
  Ref<Image> water_;  // rises in a machine's glass
};

}  // namespace larkmoor
