#pragma once
#include "game/flow/FSM.h"

namespace larkmoor {

// The game while a room is shown. RoomManager enters it with each room; the home scene leaves it with the room.
struct StateInHome final : FSMState {
  static StateInHome& Instance();
  void Enter() override;
  void Exit() override;
};

}  // namespace larkmoor
