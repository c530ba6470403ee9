#pragma once
#include <string>

namespace larkmoor::AppConst {

// A new player's first orders on the board, and the first place to decorate: the guides lead through them.
inline constexpr int firstTaskId = 90001000;
inline constexpr int secondTaskId = 90001010;
inline constexpr int firstNodeId = 9000101;

// How the player last came to an offer: "auto", "store", "icon", "storeinfo", "package" or "cd". Whoever opens one says
// so, and the store reports it with the purchase.
inline std::string tempButRemoveAdsType, tempBuyStarPackType, tempBuySpecialPackType, tempBuyWeeklyCardType,
    tempBuyBuildBundleType;

}  // namespace larkmoor::AppConst
