#pragma once
#include <vector>

#include "game/hotel/actors/Vehicle.h"

namespace larkmoor {

// Brings guests up to the hotel and down again. It waits below, and hurries for those who have had to wait.
class HotelElevator : public Vehicle {
 public:
  // `then` is called once the guest stands at the other stop.
  void TryAddUpGuest(Guest& guest, Callback<> then);
  void TryAddDownGuest(Guest& guest, Callback<> then);

  void OnUpdate() override;

 private:
  struct Rider {
    Ref<Guest> guest;
    Callback<> then;
  };
  Routine Tour() override;
  Routine DownGuestsEnterElevator();
  void UpGuestsEnterElevator();
  void GuestOutOfElevator(eScenePointType stop);
  static void Enlist(std::vector<Rider>& list, Guest& guest, Callback<> then);

  std::vector<Rider> riders_, waitingUp_, waitingDown_;
  float upGuestWaitTime_ = 0;  // since the last of them came
  float untilNextBell_ = 0;
};

}  // namespace larkmoor
