#include "game/social/RateUsModel.h"

#include "game/core/TimeText.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIInterface.h"
#include "game/ui/UIManager.h"

namespace larkmoor {

void RateUsModel::PopUpRateUs() {
  if (!UIManager::Instance().OpenWindow("VexloUI/RateUs/RateUs")) return;
  StorageManager::Instance().GetStorage<StorageHotel>().rateUsData.lastPopUpTime = CommonUtils::GetTimeStamp();
}

FILL_HOOK(UIInterface::ShowRateUsUI, [] { RateUsModel::Instance().PopUpRateUs(); });

}  // namespace larkmoor
