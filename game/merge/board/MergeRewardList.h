#pragma once
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// Items that were given to the player and wait for a cell. Those of weightier lines come first, else the older ones.
// Changes are told by MERGE_REWARD_REFRESH.
class MergeRewardList : BoardRules {
 public:
  using BoardRules::BoardRules;

  // An event's things go to its own board, wherever they are sent. All others come to the hotel's if the event that
  // they are for is over. False if there is no such item, or its event's board isn't open.
  bool Add(int id, int count, BoardType type);
  int GetRewardCount() const;
  int GetRewardItem() const;  // the next; NoItem if there is none

  MergeAnswer Place(int near = NoCell);  // the next one, on the nearest empty cell

 private:
  int Next() const;
};

}  // namespace larkmoor
