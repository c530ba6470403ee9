#pragma once
#include "game/hotel/actors/Employee.h"

namespace larkmoor {

// Takes no taps: the platform sends him to play.
class Musician : public Employee {
 public:
  Musician() : Employee(EmployeeType::MUSICIAN) {}

  void Idle() { ChangeAnimation("idle"); }
  void Perform() { ChangeAnimation("work"); }
  void SetVisiable(bool visible) { CRoot->SetActive(visible); }

  void Init() override;
  void ChangeAnimation(const std::string& name, bool loop = true, Callback<> callback = {}, float duration = 0,
                       float timeScale = 1) override;
};

}  // namespace larkmoor
