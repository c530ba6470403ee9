#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "game/config/ItemData.h"
#include "game/core/AppConst.h"
#include "game/ui/OpenArgs.h"

namespace larkmoor {

class UIWindow;
struct HotelBundleConfig;

struct HotelBundleModel {
  static const HotelBundleConfig* GetBundleByShopID(int shopId);
};

// What all offers have in common.
namespace Offers {

constexpr int EnergyPackId = 911;  // a row of the shop
constexpr int QuietSeconds = 20 * 60;
constexpr size_t MostAtOnce = 3;

// New players are left in peace: no offer opens by itself in their first QuietSeconds of play.
bool MayOpenByItself();

// Whether another one may begin. All kinds count together, so that they don't crowd the home.
bool HasRoom();

// Whether the tables hold all that it takes to sell this. If not, the log says so once, and nobody is offered it.
bool IsSound(int shopId, const std::vector<ItemData>& goods);
const HotelBundleConfig* SoundBundle(int shopId);

// An offer's window, and where the reports of its purchase look up how the player came there.
struct Door {
  const char* path;
  std::string* source;
};
inline constexpr Door StarterPack{"Merge/MergeStarterPack", &AppConst::tempBuyStarPackType};
inline constexpr Door SpecialPack{"Merge/MergeSpecialPack", &AppConst::tempBuySpecialPackType};
inline constexpr Door Building{"Merge/MergePurchaseToolBox", &AppConst::tempBuyBuildBundleType};
inline constexpr Door NoAdverts{"Merge/MergeAdsBlocke", &AppConst::tempButRemoveAdsType};

// Of an offer's button at home: all wear the same mark.
inline constexpr char HudLook[] = "VexloUI/SpecialOffers/OfferButton";

engine::Ref<UIWindow> Open(const Door& door, const char* source, const OpenArgs& args = {});

}  // namespace Offers
}  // namespace larkmoor
