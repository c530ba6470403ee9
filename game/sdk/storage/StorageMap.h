#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

struct StorageMapUpgradeItem : StorageBase {
  SAVE_RECORD(StorageMapUpgradeItem)
  FIELD(id, Saved<int32_t>);
  FIELD(level, Saved<int32_t>);
  FIELD(lasttime, ServerMoment<int64_t, seconds>);  // when the running upgrade began; 0 if none runs
  FIELD(isPlayAnim, Saved<bool>);
  FIELD(watchRvTimes, Saved<int32_t>);  // a count
};

// A hotel that the player has reached.
struct StorageMap : StorageBase {
  SAVE_RECORD(StorageMap)
  FIELD(unlock, Saved<bool>);
  FIELD(mapId, Saved<int32_t>);
  FIELD(upgrades, StorageList<StorageMapUpgradeItem, Force::Local>);
  FIELD(levelId, Saved<int32_t>);                // mapId * 1000 + number of the level
  FIELD(levelRewardsGot, StorageList<int32_t>);  // level ids
  FIELD(beginTime, ServerMoment<int64_t>);       // of the timed reward
  FIELD(getMapFinishedReward, Saved<bool>);
  FIELD(filterRecommendUpgradeID, StorageList<int32_t>);          // never recommended
  FIELD(enterLevelCnt, StorageDictionary<int32_t, int32_t>);      // by level id
  FIELD(levelFailureCount, StorageDictionary<int32_t, int32_t>);  // by level id
  FIELD(isPlayTicket, Saved<bool>);                               // to the next map
  FIELD(alreadyShowDialog, Saved<bool>);
};

struct StorageMapDeco : StorageBase {
  SAVE_RECORD(StorageMapDeco)
  FIELD(unlockBg, Saved<bool>);
  FIELD(mapId, Saved<int32_t>);
  FIELD(isPlayChangeAnima, Saved<bool>);
};

struct StorageRoomReputation : StorageBase {
  SAVE_RECORD(StorageRoomReputation)
  FIELD(roomId, Saved<int32_t>);
  FIELD(nodeReputationData, StorageDictionary<std::string, int32_t>);  // experience earned, by node id
};

struct StorageReputation : StorageBase {
  SAVE_RECORD(StorageReputation)
  FIELD(mapId, Saved<int32_t>);
  FIELD(roomReputationData, StorageDictionary<int32_t, StorageRoomReputation>);  // by room id
  FIELD(level, Saved<int32_t>);
};

// A group of levels to win in a row.
struct StorageKeepWin : StorageBase {
  SAVE_RECORD(StorageKeepWin)
  FIELD(mapId, Saved<int32_t>);
  FIELD(groupId, Saved<int32_t>);
  FIELD(isInActivity, Saved<bool>);
  FIELD(goldOrderCout, Saved<int32_t>);  // unused
  FIELD(endTime, DeviceMoment<int64_t, seconds>);
};

}  // namespace larkmoor
