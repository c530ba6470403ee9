#pragma once
#include <span>
#include <string>
#include <vector>

#include "game/core/Registry.h"

namespace larkmoor {

// For whom something is open. Tables and the server give two lists side by side: the conditions, and a number for each.
// All must hold. One that lacks its number doesn't, nor one that is unknown, except in an event or a sale.
namespace OpenConditions {

enum Kind {
  PlacesDecorated,  // at least so many
  OrderFilled,      // by its id
  LevelWon,         // by its id
  BelowLevel,       // the next one to play comes before this
  Payer,            // 1: has paid, 2: never has
  InstalledFor,     // at least so many seconds
  InstalledWithin,
  AwayFor,  // seconds before this visit
  AwayWithin,
};

// What 1 stands for, and 2, and so on.
using Numbering = std::span<const Kind>;
inline constexpr Kind OfControls[] = {PlacesDecorated, LevelWon, Payer,     InstalledFor,
                                      InstalledWithin, AwayFor,  AwayWithin};
inline constexpr Kind OfEvents[] = {PlacesDecorated, OrderFilled, Payer,  InstalledFor,
                                    InstalledWithin, BelowLevel,  AwayFor};
inline constexpr Kind OfOlderEvents[] = {LevelWon, Payer, InstalledFor, InstalledWithin, BelowLevel, AwayFor};

bool AreKnown(Numbering kinds, const std::vector<int>& types, const std::vector<int>& params);
bool Hold(Numbering kinds, const std::vector<int>& types, const std::vector<int>& params, bool unknownHold = false);

inline constinit Hook<bool(int orderId)> HasFilledOrder;  // the board knows
inline constinit Hook<bool(int levelId)> HasWonLevel;     // the hotel knows
inline constinit Hook<int()> NextLevelId;

}  // namespace OpenConditions

// For live events.
namespace Activity::UtilsCustom {
bool CheckOpenType(const std::vector<int>& types, const std::vector<int>& params);
}

// For sales, the welcome back and older events.
namespace ActivityModel {
bool CheckOpenType(const std::vector<int>& types, const std::vector<int>& params);
bool CheckOpenType(const std::string& types, const std::string& params);  // as "2,3"; open to all if either is empty
}  // namespace ActivityModel

}  // namespace larkmoor
