#include "game/hotel/BalanceRules.h"

#include <algorithm>
#include <cstdint>
#include <limits>

#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {

StorageHotel& HotelSave() { return StorageManager::Instance().GetStorage<StorageHotel>(); }

int Changed(int balance, int change) {
  return int(std::clamp<int64_t>(int64_t(balance) + change, 0, std::numeric_limits<int>::max()));
}

}  // namespace larkmoor
