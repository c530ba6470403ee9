#include "game/home/rooms/JumpToRoomId.h"

#include <optional>

#include "game/home/rooms/RoomManager.h"

namespace larkmoor {
namespace {

std::optional<int> once;

}  // namespace

int JumpToRoomId() {
  return std::exchange(once, std::nullopt).value_or(RoomManager::Instance().GetCurrentStorageRoomId());
}

void SetJumpToRoomId(int roomId) { once = roomId; }

}  // namespace larkmoor
