#pragma once
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

class Character;
class Employee;
class Guest;

// A guest's car. It goes wherever its driver does, who sits between its parts "Back" and "Root".
class HotelCar : public Component {
 public:
  static Ref<HotelCar> Create(const std::string& avatar);  // one of the present map's; none if it has no such

  void GuestDrive(Guest& guest);
  void HandOver(Employee& employee);  // who is in service from now on
  void Parked();                      // it is gone, and its driver comes back through the back door

  void PlayMoveAinm();
  void PlayStopAinm();
  void SetPause(bool paused);
  void FollowDriver();  // in order and direction

 private:
  void Seat(Character& driver);

  Ref<Character> driver_;
};

}  // namespace larkmoor
