// The product types that are the store's own.
#include "game/shop/store/ProductKind.h"

#include "game/config/HotelConfigManager.h"
#include "game/config/ItemTables.h"
#include "game/config/ResourceId.h"
#include "game/core/AppConst.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/analytics/BIDataCollectManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/offers/Offers.h"
#include "game/ui/Dialogs.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/UserData.h"

namespace larkmoor {

// Replaces whatever goods the order had. `ids` and `counts` are filled in step, because Goods
// pairs them by position.
void ShopOrder::SetGoods(const std::vector<ItemData>& goods) {
  ids.clear();
  counts.clear();
  for (const auto [id, count] : goods) {
    ids.push_back(id);
    counts.push_back(count);
  }
}

// A kind whose test accepts the row wins at once; one without a test is only remembered until all
// have been asked, so the order of registration between the two doesn't matter. The energy pack's
// row thus gets BindEnergyPack, though its type is Bundle like the others. Null if no kind fits.
const ProductKind* ProductKind::Of(const HotelShopConfig& row) {
  const ProductKind* general = nullptr;
  for (const ProductKind& kind : Registered<ProductKind>()) {
    if (kind.type != row.ProductType) continue;
    if (!kind.claims) {
      general = &kind;
    } else if (kind.claims(row)) {
      return &kind;
    }
  }
  return general;
}

namespace {

constexpr int StarterPackId = 301;

// The order is filled even for an amount of 0; the returned false is what keeps the row from sale.
bool BindDiamonds(const HotelShopConfig& row, ShopOrder& order) {
  order.SetGoods({{ResourceId::Diamond, row.Amount}});
  return row.Amount > 0;
}

// The table counts in coins of the first world. Where a diamond buys more of them, there are more in a heap, too.
bool BindCoins(const HotelShopConfig& row, ShopOrder& order) {
  const int first = HotelConfigManager::Instance().HotelWorldConfigs[0].CurrencyRatio;
  // With an amount of 100, a first ratio of 10 and 15 coins for a diamond now, this gives 150.
  // Multiplying first matters in whole numbers: 15 / 10 would already be cut to 1. The first ratio
  // must not be 0.
  order.SetGoods(
      {{UserData::LocalId(ResourceId::Coin), row.Amount * HotelCoinModel::Instance().ForADiamond() / first}});
  return row.Amount > 0;
}

// The goods were put in from the row's bundle beforehand, so a row without one isn't for sale.
bool HasGoods(const HotelShopConfig&, ShopOrder& order) { return !order.Goods().empty(); }

// It comes up while the player wants to go on, on whichever board that is.
bool BindEnergyPack(const HotelShopConfig& row, ShopOrder& order) {
  // Noted now, as the goods may arrive after a restart, when the player could be on another board.
  order.board = int(MergeManager::Instance().boardType());
  return HasGoods(row, order);
}

// Only reports; the store hands out the goods itself. True lets the purchase be finished.
bool ReportBundle(const ShopOrder& order) {
  if (order.shopId == StarterPackId) LarkmoorBiManager::SendGameEvent(GameEventStartPackBuy, {{"parm", order.source}});
  LarkmoorBiManager::SendGameEvent(GameEventShopBuyNormalItem, {{"id", order.shopId}});
  return true;
}

// Once the adverts are removed, the row is no longer for sale.
bool HasAdverts(const HotelShopConfig&, ShopOrder&) { return !HotelSave().privilegeCard.isRemoveInterAds; }

bool RemoveAdverts(const ShopOrder& order) {
  StoragePrivilegeCard& card = HotelSave().privilegeCard;
  // From here on HasAdverts refuses the row. Setting it again for a second payment does no harm.
  card.isRemoveInterAds = true;
  card.removeInterAdsTime = ServerNow();
  // Purchases begun elsewhere, with another source, get no message here.
  if (order.source == "store") CommonUtils::OpenCommonConfirmWindow({.DescString = "RemoveAd_purchaseSuccess"});
  LarkmoorBiManager::SendGameEvent(
      GameEventAdsBlockerBuy,
      {{"parm", order.source}, {"totoalLife", BIDataCollectManager::Instance().GetTotalLife()}});
  return true;
}

// Diamonds and coins have no `grant`, since they bring nothing besides their goods.
REGISTER(ProductKind, .type = eProductType::Diamond, .bind = BindDiamonds);
REGISTER(ProductKind, .type = eProductType::Gold, .bind = BindCoins);
// The address is stored, not the text, so the source can be read as it stands at the time of a
// purchase.
REGISTER(ProductKind, .type = eProductType::Bundle, .bind = HasGoods, .grant = ReportBundle,
         .source = &AppConst::tempBuyStarPackType);
REGISTER(ProductKind, .type = eProductType::LimitBundle, .bind = HasGoods, .grant = ReportBundle);
// Shares its type with the general Bundle line above and takes only the row that its test names.
REGISTER(
    ProductKind, .type = eProductType::Bundle,
    .claims = [](const HotelShopConfig& row) { return row.Id == Offers::EnergyPackId; }, .bind = BindEnergyPack,
    .grant = ReportBundle);
REGISTER(ProductKind, .type = eProductType::PermanentCard_RemoveInter, .bind = HasAdverts, .grant = RemoveAdverts,
         .source = &AppConst::tempButRemoveAdsType);

}  // namespace
}  // namespace larkmoor
