#pragma once
#include "game/hotel/facilities/HotelBaseComponent.h"

namespace larkmoor {

// Where the musician waits. Asked here, he goes to play for the couple at the table, and comes back.
class MusicianComponent : public HotelBaseComponent {
 public:
  void Reset() override;

 private:
  eCanWorkReason CheckCanWork(Employee* worker) override;
  void WorkDone() override;
  void OnInitData() override;
  void MusicianStartActing();
  void BackToPlace();

  bool isMusicianInPlace_ = true;
};

}  // namespace larkmoor
