#pragma once
#include <string>
#include <vector>

#include "game/config/ItemData.h"

namespace larkmoor {

// What the player has claimed from the server, which has yet to answer. The RewardSendCenter owes it meanwhile; so
// neither a lost reply nor the game's end loses anything, and it is asked for again.
struct Claims {
  const char* kind;

  std::string DebtOf(const std::string& id) const { return std::string(kind) + "-" + id; }
  // On the disk, before the server is asked.
  void Note(const std::string& id, const std::vector<ItemData>& gifts) const;
  std::vector<std::string> Unanswered() const;
};

}  // namespace larkmoor
