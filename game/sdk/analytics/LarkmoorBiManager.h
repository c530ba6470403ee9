#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "engine/types/Record.h"
#include "game/sdk/analytics/ItemChangeReason.h"

namespace larkmoor {

namespace BiEventLarkmoor {

// What a report can be about, as the statistics number it.
ENUM(GameEventType, GameEventShowMain = 182)

}  // namespace BiEventLarkmoor

// Reports on how the game is played. They don't leave the device yet; --trace shows them.
class LarkmoorBiManager {
 public:
  // `item` as in "Diamond", the change, and how many there are now.
  static void SendItemChangeEvent(std::string_view item, int64_t amount, int64_t current,
                                  const ItemChangeReasonArgs& args);
  static void SendGameEvent(BiEventLarkmoor::GameEventType type, const std::map<std::string, std::string>& extras = {});
};

}  // namespace larkmoor
