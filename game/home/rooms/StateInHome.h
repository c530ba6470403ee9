#pragma once

namespace larkmoor {

// The game while a room is shown. RoomManager enters it with each room; the home scene leaves it with the room.
struct StateInHome {
  static void Enter();
  static void Exit();
};

}  // namespace larkmoor
