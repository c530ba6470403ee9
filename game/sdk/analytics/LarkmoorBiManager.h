#pragma once
#include <cstdint>
#include <string_view>

#include "game/sdk/analytics/ItemChangeReason.h"

namespace larkmoor {

// Reports on how the game is played. They don't leave the device yet; --trace shows them.
class LarkmoorBiManager {
 public:
  // `item` as in "Diamond", the change, and how many there are now.
  static void SendItemChangeEvent(std::string_view item, int64_t amount, int64_t current,
                                  const ItemChangeReasonArgs& args);
};

}  // namespace larkmoor
