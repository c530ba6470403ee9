#pragma once
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {

// All that is saved. StorageManager::GetStorage finds the roots by the names of their classes.
struct SaveTree : StorageBase {
  SAVE_RECORD(SaveTree)
  FIELD(StorageCommon, larkmoor::StorageCommon);
};

}  // namespace larkmoor
