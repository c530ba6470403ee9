#include "game/sdk/storage/Saves.h"

#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {

StorageCommon& CommonSave() { return StorageManager::Instance().GetStorage<StorageCommon>(); }
StorageHome& HomeSave() { return StorageManager::Instance().GetStorage<StorageHome>(); }
StorageHotel& HotelSave() { return StorageManager::Instance().GetStorage<StorageHotel>(); }

}  // namespace larkmoor
