#pragma once
#include "game/hotel/actors/Employee.h"

namespace larkmoor {

// Works the desks, and whatever else is done for guests in person.
class Receptionist : public Employee {
 public:
  Receptionist() : Employee(EmployeeType::RECEPTIONIST) {}

  void Init() override;
  void ReviseOrientation() override;  // at a desk, towards the guest's side of it
  std::string GetIdleAniName() const override { return "idle1"; }
};

}  // namespace larkmoor
