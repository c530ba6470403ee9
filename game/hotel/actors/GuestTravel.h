#pragma once
#include "game/hotel/actors/GuestPart.h"

namespace larkmoor {

// How a guest comes and goes: on foot, by elevator, cable car, taxi or their own car; and by way of the fountain, if
// the journey has made them hot.
class GuestTravel : public GuestPart {
 public:
  using GuestPart::GuestPart;

  void EnterHotel();
  void Cooling(float seconds);
  void Tick();

  void ToExitPoint();
  void GotoTakeTaxi();
  // Drops whatever they are doing and goes, unpaid. It is for emptying the hotel: only the desk, their room and the
  // fountain hear of it, other facilities when they are reset.
  void ForceToExitPoint();

 private:
  void Arrived();
  void ToFountainPoint();
  void ToParkingPoint();
  void CallParkingService();
  void DoCallParkingService();
  void TakeCarAt(eScenePointType point);
  void DriveExit();
  void AtExit();

  std::string carAvatar_;
  float heat_ = 0;  // seconds of cooling that are still needed
  bool forced_ = false, comingUp_ = false;
};

}  // namespace larkmoor
