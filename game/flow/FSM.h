#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// What the game as a whole is at, beside its scenes: see game/app/GameStates.h.
class FSMState {
 public:
  virtual void Enter() {}
  virtual void Update(float /*deltaTime*/) {}
  virtual void Exit() {}

 protected:
  ~FSMState() = default;
};

// Goes from one such state to another after a short wait, or behind UITransitionController. It begins with none,
// and so far only the debug menu changes it.
class FSM : public Manager<FSM> {
 public:
  void ChangeState(FSMState& next, bool changeWithAnim, Callback<> onChangeSuccess = {});
  FSMState* CurrentState() const { return current_; }

  void OnUpdate() override;

 private:
  Routine Change(FSMState* next, double before, double after, Callback<> then);

  FSMState* current_ = nullptr;
};

}  // namespace larkmoor
