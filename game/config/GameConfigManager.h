#pragma once
#include "game/config/ConfigModule.h"
#include "game/config/MergeTables.h"

namespace larkmoor {

// The merge board.
class GameConfigManager : public ConfigManager<GameConfigManager> {
 public:
  GameConfigManager();
  ~GameConfigManager();

  ConfigTable<MergeItem> MergeItemList{*this, "mergeitem"};
  ConfigTable<MergeLine> MergeLineList{*this, "mergeline"};
  ConfigTable<BoardGrid> BoardGridList{*this, "boardgrid"};
  ConfigTable<Level> LevelList{*this, "level"};
  ConfigTable<DecoReward> DecoRewardList{*this, "decoreward"};
  ConfigTable<Bag> BagList{*this, "bag"};
  ConfigTable<RvBag> RvBagList{*this, "rvbag"};
  ConfigTable<RemovedItem> RemovedItemList{*this, "removeditem"};
};

}  // namespace larkmoor
