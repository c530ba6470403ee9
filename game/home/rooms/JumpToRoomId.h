#pragma once

namespace larkmoor {

// The room that the home shows when it is entered: the player's own, unless another was set for this one time.
int JumpToRoomId();
void SetJumpToRoomId(int roomId);

}  // namespace larkmoor
