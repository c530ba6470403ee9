#pragma once
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

struct StorageBattlePassActivity : StorageBase {
  SAVE_RECORD(StorageBattlePassActivity)
  FIELD(level, Saved<int32_t>);
  FIELD(coins, Saved<int32_t>);  // towards the next level
  FIELD(totalCoins, Saved<int32_t>);
  // 0 without a ticket, else the level at which it was bought + 1.
  FIELD(goldenTicketState, Saved<int32_t, Force::Local>);
  FIELD(claimedRewards, StorageList<int32_t>);  // levels; only older versions wrote these
  FIELD(claimedGoldenRewards, StorageList<int32_t>);
  FIELD(nextGoldenChest, Saved<int32_t>);  // 0 for the first
  FIELD(guides, StorageList<int32_t>);     // unused
  FIELD(levels, StorageList<int32_t>);     // the hotel's
  FIELD(valid, Saved<int32_t>);            // 1 once the player may take part
  FIELD(isOpenedLoginUI, Saved<bool>);
  FIELD(isOpenedMainUI, Saved<bool>);
  FIELD(isOpenedVIPBuyUI, Saved<bool>);
  FIELD(isBoughtVIP, Saved<bool>);
  FIELD(isOpenedLevelBuyUI, Saved<bool>);
  FIELD(isBoughtLevel, Saved<bool>);
};

struct StorageSakura : StorageBase {
  SAVE_RECORD(StorageSakura)
  FIELD(battlepass, StorageBattlePassActivity);
  FIELD(valid, Saved<int32_t>);  // 1 once the player may take part
};

struct StorageSummerActivity : StorageBase {
  SAVE_RECORD(StorageSummerActivity)
  FIELD(battlepass, StorageBattlePassActivity);
  FIELD(valid, Saved<int32_t>);
  FIELD(daywatchADcount, Saved<int32_t>);
  FIELD(lastwatchADtime, Saved<int64_t>);
};

}  // namespace larkmoor
