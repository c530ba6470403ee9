#pragma once
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

struct StorageMergeUnlockItem : StorageBase {
  SAVE_RECORD(StorageMergeUnlockItem)
  FIELD(unlockIds, StorageList<int32_t>);
  FIELD(unlockLines, StorageList<int32_t>);
  FIELD(galleryAwarded, StorageList<int32_t>);  // item ids
};

struct StorageMergeDecoRewards : StorageBase {
  SAVE_RECORD(StorageMergeDecoRewards)
  FIELD(roomId, Saved<int32_t>);
  FIELD(isGet, StorageList<int32_t>);  // ids of those claimed
};

struct StorageGallery : StorageBase {
  SAVE_RECORD(StorageGallery)
  FIELD(unlockCharactor, StorageList<int32_t>);  // debug menu only
  FIELD(awardedCharactor, StorageList<int32_t>);
  FIELD(awardedDialogue, StorageList<int32_t>);  // chapter ids
  FIELD(isUseOldConfig, Saved<bool>);            // once useOldConfigFlag tells that this is decided
  FIELD(useOldConfigFlag, Saved<bool>);
};

}  // namespace larkmoor
