#pragma once
#include <algorithm>

#include "game/sdk/storage/StorageBase.h"

namespace larkmoor {

// How much the player has of something: never less than nothing.
template <Force force>
class StorageBalance : public StorageBase {
 public:
  SAVE_RECORD(StorageBalance)
  int32_t GetValue() const { return value; }
  void SetValue(int32_t amount) { value = std::max(amount, 0); }

 private:
  FIELD(value, Saved<int32_t, force>);
};

using StorageCoin = StorageBalance<Force::Local>;
using StorageDiamond = StorageBalance<Force::Local>;
using StorageStar = StorageBalance<Force::Local>;
using StorageMagicWand = StorageBalance<Force::Local>;
using StorageEnergy = StorageBalance<Force::None>;  // changes too often to hurry each time

}  // namespace larkmoor
