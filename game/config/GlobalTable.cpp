#include "game/config/GlobalTable.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(Settings) {
  const auto& game = RavadIvodConfigManager::Instance();
  Need(game.GlobalList.size() == 1, "global needs one row, as only the first counts");
  Each(game.GlobalList, [&](const HotelGlobalConfig& global) {
    for (const Ids& pair : {global.GuideChestOpen, global.GuideCdSkip, global.GuideLevelRewardCollect,
                            global.GuideBubbleOpen, global.GuideTempStorageCollect, global.SoftGuideUnlockLevel}) {
      Need(pair.size() == 2, "each guide of the board needs two numbers");
    }
    Need(global.MaxUserEnergy > 0 && global.EnergyRefillTime > 0 && global.EnergyRefillAmount > 0,
         "energy needs a maximum, and a time and an amount to refill");
    Need(!global.AdStoreRefreshTime.empty() && !global.FlashSaleRefreshTime.empty(),
         "the store needs hours to renew its offers");
    Text(global.GroupDescription);
    for (const std::string& text : global.HotelStarRatingDescription) Text(text);
  });
}

}  // namespace larkmoor
