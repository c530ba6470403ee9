#pragma once
#include "game/sdk/storage/StorageBase.h"

namespace larkmoor {

struct StorageExp : StorageBase {
  SAVE_RECORD(StorageExp)
  FIELD(level, Saved<int32_t>);
  FIELD(exp, Saved<int32_t>);  // within the level
};

}  // namespace larkmoor
