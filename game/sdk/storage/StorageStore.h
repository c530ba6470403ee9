#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

// An item of the store, or a slot of the flash sale, which counts its time in another way.
struct StorageStoreItem : StorageBase {
  SAVE_RECORD(StorageStoreItem)
  FIELD(buyTime, ServerMoment<int64_t>);  // in the flash sale as seconds
  FIELD(buyCount, Saved<int32_t>);        // on that day; since the start in the flash sale
  FIELD(itemId, Saved<int32_t>);          // of the flash sale only
};

struct StorageStoreSaleItem : StorageBase {
  SAVE_RECORD(StorageStoreSaleItem)
  FIELD(buyCount, Saved<int32_t>);
  FIELD(isClaimCard, Saved<bool>);       // the free ones have been earned
  FIELD(isIgnoreOpenType, Saved<bool>);  // unused
  FIELD(spinRewardId, Saved<int32_t>);   // unused
};

struct StorageStoreSale : StorageBase {
  SAVE_RECORD(StorageStoreSale)
  FIELD(buyInfo, StorageDictionary<std::string, StorageStoreSaleItem>);  // by the id of the server's sale
};

struct StorageFlashSale : StorageBase {
  SAVE_RECORD(StorageFlashSale)
  FIELD(refreshTime, DeviceMoment<uint64_t, seconds>);  // of the slots
  FIELD(diamongs_refresh_time, ServerMoment<uint64_t, seconds>);
  FIELD(refreshCount_diamonds, Saved<int32_t>);
  FIELD(rv_refresh_time, ServerMoment<uint64_t, seconds>);
  FIELD(refreshCount_Rv, Saved<int32_t>);
  FIELD(items, StorageList<StorageStoreItem>);  // the slots
  FIELD(refreshCount, Saved<int32_t>);          // unused
  FIELD(forceRefresh, Saved<int32_t>);          // 0 until there are slots
};

}  // namespace larkmoor
