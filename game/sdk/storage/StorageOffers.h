#pragma once
#include "game/sdk/storage/StorageDictionary.h"

namespace larkmoor {

struct StorageStartPack : StorageBase {
  SAVE_RECORD(StorageStartPack)
  FIELD(todayShowStartPackCount, Saved<int32_t>);
  FIELD(todayShowStartPackTime, Saved<uint64_t>);  // seconds, server time
  FIELD(firstShowTime, Saved<uint64_t>);           // seconds, server time; 0 for never
};

struct StorageSpecialPack : StorageBase {
  SAVE_RECORD(StorageSpecialPack)
  FIELD(startValidTime, Saved<uint64_t>);  // milliseconds, server time
  FIELD(endValidTime, Saved<uint64_t>);    // milliseconds, server time; when it was bought, if it was
  FIELD(closePackID, Saved<int32_t>);      // the store's item
  FIELD(getReward, Saved<bool>);           // bought
};

// An offer in the hotel.
struct StorageSpecialOffer : StorageBase {
  SAVE_RECORD(StorageSpecialOffer)
  FIELD(level, Saved<int32_t>);      // 0 until first offered
  FIELD(beginTime, Saved<int64_t>);  // units of 100 ns since the year 1, device time; 0 if it isn't running
  FIELD(mapOpenRecord, StorageDictionary<int32_t, int32_t>);  // the level that last opened it, by map id
};

// Times are in seconds by the server's clock.
struct StorageBuildingBundleItem : StorageBase {
  SAVE_RECORD(StorageBuildingBundleItem)
  FIELD(startShowTime, Saved<uint64_t>);
  FIELD(endShowTime, Saved<uint64_t>);
  FIELD(autoShowTime, Saved<uint64_t>);
  FIELD(buyTime, Saved<uint64_t>);
};

struct StorageBuildingBundle : StorageBase {
  SAVE_RECORD(StorageBuildingBundle)
  FIELD(boughtIBundle, StorageDictionary<int32_t, StorageBuildingBundleItem>);  // by bundle id
  FIELD(triggerBundle, StorageDictionary<int32_t, StorageBuildingBundleItem>);  // by bundle id
  FIELD(lastShowTime, Saved<uint64_t>);                                         // unused
};

// The notice that a building has recovered.
struct StorageBuildingNofication : StorageBase {
  SAVE_RECORD(StorageBuildingNofication)
  FIELD(registerTime, Saved<uint64_t>);  // seconds, device time
  FIELD(registerCount, Saved<int32_t>);  // on that day
};

}  // namespace larkmoor
