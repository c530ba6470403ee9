#pragma once
#include "game/flow/FSM.h"

// The states of FSM. StateInHome lies with the rooms, which enter it by themselves.
namespace larkmoor {

struct StateLoading final : FSMState {
  static StateLoading& Instance();
};

// Nothing of the home is left on the screen.
struct StateLogin final : FSMState {
  static StateLogin& Instance();
  void Enter() override;
};

// A small game within the game has more room, and takes several fingers at once.
struct StateTinyGame final : FSMState {
  static StateTinyGame& Instance();
  void Enter() override;
  void Exit() override;
};

}  // namespace larkmoor
