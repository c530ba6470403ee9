#pragma once
#include <string>
#include <vector>

#include "game/rewards/OwedPrize.h"

namespace larkmoor {

// What the player has claimed from the server, which has yet to answer. It is owed meanwhile; so neither a lost reply
// nor the game's end loses anything, and it is asked for again.
struct Claims {
  const char* kind;

  OwedPrize DebtOf(const std::string& id) const { return {std::string(kind) + "-" + id, kind}; }
  void Note(const std::string& id, const Rewards::Items& gifts) const;
  std::vector<std::string> Unanswered() const;
  // To be asked before each request. If the disk refuses, the server must wait: what it has paid out would be gone with
  // the game.
  static bool AreOnDisk();
};

}  // namespace larkmoor
