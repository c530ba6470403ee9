#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"

namespace larkmoor {

struct StorageStartPack : StorageBase {
  SAVE_RECORD(StorageStartPack)
  FIELD(todayShowStartPackCount, Saved<int32_t>);
  FIELD(todayShowStartPackTime, ServerMoment<uint64_t, seconds>);
  FIELD(firstShowTime, ServerMoment<uint64_t, seconds>);  // 0 for never
};

struct StorageSpecialPack : StorageBase {
  SAVE_RECORD(StorageSpecialPack)
  FIELD(startValidTime, ServerMoment<uint64_t>);
  FIELD(endValidTime, ServerMoment<uint64_t>);  // when it was bought, if it was
  FIELD(closePackID, Saved<int32_t>);           // the store's item
  FIELD(getReward, Saved<bool>);                // bought
};

// An offer in the hotel.
struct StorageSpecialOffer : StorageBase {
  SAVE_RECORD(StorageSpecialOffer)
  FIELD(level, Saved<int32_t>);                               // 0 until first offered
  FIELD(beginTime, DeviceMoment<int64_t, Ticks>);             // 0 if it isn't running
  FIELD(mapOpenRecord, StorageDictionary<int32_t, int32_t>);  // the level that last opened it, by map id
};

struct StorageBuildingBundleItem : StorageBase {
  SAVE_RECORD(StorageBuildingBundleItem)
  FIELD(startShowTime, ServerMoment<uint64_t, seconds>);
  FIELD(endShowTime, ServerMoment<uint64_t, seconds>);
  FIELD(autoShowTime, ServerMoment<uint64_t, seconds>);
  FIELD(buyTime, ServerMoment<uint64_t, seconds>);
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
  FIELD(registerTime, DeviceMoment<uint64_t, seconds>);
  FIELD(registerCount, Saved<int32_t>);  // on that day
};

}  // namespace larkmoor
