#include "game/social/RateUsModel.h"

#include "game/flow/UnlockManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIInterface.h"
#include "game/ui/UIManager.h"

namespace larkmoor {

constexpr char RateUsWindow[] = "VexloUI/RateUs/RateUs";

bool RateUsModel::ShouldPopUpRateUs() const {
  const StorageRateUs& save = StorageManager::Instance().GetStorage<StorageHotel>().rateUsData;
  return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::RateUsUnlockLevel) && !save.finished &&
         DayOf(DeviceNow()) > DayOf(save.lastPopUpTime.When());
}

void RateUsModel::PopUpRateUs() { UIManager::Instance().OpenWindow(RateUsWindow); }

FILL_HOOK(UIInterface::ShowRateUsUI, [] { RateUsModel::Instance().PopUpRateUs(); });

}  // namespace larkmoor
