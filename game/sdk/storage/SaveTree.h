#pragma once
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {

// All that is saved. StorageManager::GetStorage finds the roots by the names of their classes.
struct SaveTree : StorageBase {
  SAVE_RECORD(SaveTree)
  FIELD(StorageCommon, larkmoor::StorageCommon);
  FIELD(StorageHotel, larkmoor::StorageHotel);
  FIELD(StorageHome, larkmoor::StorageHome);

  SaveTree();
  ~SaveTree() override;
};

}  // namespace larkmoor

// The tables of all records take seconds to compile, so just one file does it.
extern template struct engine::TypeInfo<larkmoor::SaveTree>;
