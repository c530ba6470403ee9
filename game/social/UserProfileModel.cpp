#include "game/social/UserProfileModel.h"

#include "game/config/ItemTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/SocialEvents.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {

void UserProfileModel::UnlockPortrait(int portraitId) {
  auto& owned = StorageManager::Instance().GetStorage<StorageHotel>().gameProfileData.unlockIconMap;
  if (owned.Has(portraitId)) return;
  owned.Set(portraitId, true);
  EventDispatcher::DispatchEvent(Events::UnlockPortrait, portraitId);
}

REGISTER(ItemKind, eBoosterType::Portrait, [](const HotelItemConfig& item, int, const ItemChangeReasonArgs&) {
  UserProfileModel::Instance().UnlockPortrait(item.SubId);
  return true;
});

}  // namespace larkmoor
