#include "game/social/UserProfileModel.h"

#include "game/core/BaseEvent.h"
#include "game/core/Events.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {

void UserProfileModel::UnlockPortrait(int portraitId) {
  auto& owned = StorageManager::Instance().GetStorage<StorageHotel>().gameProfileData.unlockIconMap;
  if (owned.Has(portraitId)) return;
  owned.Set(portraitId, true);
  CommonEvent<int>::DispatchEvent(Events::UnlockPortrait, portraitId);
}

}  // namespace larkmoor
