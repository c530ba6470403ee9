#pragma once
#include <vector>

#include "game/config/ItemCounts.h"
#include "game/core/Manager.h"

// Lets pictures of items fly to a place of the caller's choice. It only shows: nothing is given or taken. Rewards find
// their own way, by Rewards::Give. `then` is called exactly once, after the last has arrived.
namespace larkmoor::MergeFlyItemManager {

struct Passenger {
  int id;
  Vec2 from;  // in the world
};

void FlyAwardsItem(const std::vector<Passenger>& items, Vec2 to, Callback<> then = {}, float seconds = 0.7f);

// The items that an order would take, where they lie on the board; none unless it is shown. Ask before it takes them.
std::vector<Passenger> FromBoard(const ItemCounts& demands);

}  // namespace larkmoor::MergeFlyItemManager
