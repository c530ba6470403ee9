/*
 * Holds the rules for the tables of goods, bundles, offers and gifts, most of which point into one
 * another. A row that sells something must name a row of the shop, and lists that are read side by
 * side must match. The merge items come from GameConfigManager, the other tables from
 * RavadIvodConfigManager.
 */
#include "game/config/ItemTables.h"

#include "game/config/GameConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(Goods) {
  const auto& game = RavadIvodConfigManager::Instance();
  const auto& items = GameConfigManager::Instance().MergeItemList;
  Each(game.ItemsList, [&](const HotelItemConfig& item) {
    Need(item.Id < 10000, "ids from 10000 belong to the board");
    Text(item.Name);
    if (!item.Desc.empty()) Text(item.Desc);
    // Picture() is asked instead of Image, because for a showroom piece "a###b" stands for the
    // file "b_2d_256".
    for (const std::string& image : {item.Picture(), item.ImageSmall, item.FlyImage}) Picture(image);
  });
  Each(game.ShopList, [&](const HotelShopConfig& goods) {
    Text(goods.Name);
    Picture(goods.Image);
  });
  Each(game.BundleList, [&](const HotelBundleConfig& bundle) {
    Id(game.ShopList, bundle.ShopItemId);
    Text(bundle.Name);
    Text(bundle.Description);
    Picture(bundle.Icon);
    Picture(bundle.Image);
    Rewards(bundle.BundleItemList, bundle.BundleItemCountList);
    Alike("BundleItemList and BundleItemType", bundle.BundleItemList, bundle.BundleItemType);
  });
  Each(game.DailyShopList, [&](const DailyShop& offer) {
    Id(game.ShopList, offer.ShopItemId);
    Id(items, offer.Id);
    // A Price without exactly two entries counts as way 0, which the next rule refuses. [2, 500]
    // passes as way 2.
    const int way = offer.Price.size() == 2 ? offer.Price[0] : 0;
    Need(way >= 1 && way <= 4, "Price is [1 diamonds, 2 coins, 3 a video or 4 free, how much]");
    // Only offers of type 1 that cost diamonds or coins need renewals; for a video or a free one,
    // 0 is allowed.
    if (offer.Type == 1 && (way == 1 || way == 2))
      Need(offer.Refresh_gem_times > 0, "it is always sold out: Refresh_gem_times says how many a day");
  });
  Each(game.ShopDailyGiftList, [&](const ShopDailyGiftConfig& gift) { Rewards(gift.ItemID, gift.ItemNum); });
  Each(game.SpecialOfferConfigList, [&](const HotelSpecialOfferConfig& offer) {
    Id(game.ShopList, offer.ShopItemId);
    Alike("OpenType and OpenTypeParam", offer.OpenType, offer.OpenTypeParam);
    Rewards(offer.RewardItemList, offer.RewardItemCountList);
  });
  Each(game.NewVersionRewardList,
       [&](const NewVersionRewardConfig& reward) { Rewards(reward.BundleItemList, reward.BundleItemCountList); });
  Need(!game.GemForEnergyList.empty(), "gemforenergy needs a row");
  Need(!game.CountryRFMList.empty(), "countryrfm needs a row");
}

}  // namespace larkmoor
