#pragma once
#include "game/core/Registry.h"

namespace larkmoor {

// An event that gives pieces for the showroom: items of type 17, each of which a player wins only once. While the event
// runs, a piece that the player lacks leads from the showroom to it. One line beside its model:
//
//   REGISTER(PrizeSource, .gives = [](int itemId) { return Cup().IsActivityOpened() && Cup().HasPrize(itemId); },
//            .open = [] { UIManager::Instance().OpenWindow("RankList/MergeRankingList"); });
struct PrizeSource {
  bool (*gives)(int itemId);  // now
  void (*open)();             // called in the player's own room
  int order = 0;              // a piece that several events give leads to the first of them
};

}  // namespace larkmoor
