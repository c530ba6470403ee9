#include "game/shop/store/Shelves.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/StoreTables.h"
#include "game/config/TableCheck.h"
#include "game/core/Format.h"
#include "game/flow/UnlockManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/shop/store/StoreModel.h"

namespace larkmoor::Shelves {
namespace {

using namespace eProductType;

enum { Bundles, Deals, Flash, Diamonds, Coins };  // the column Area; diamonds and coins count from 1

std::vector<Shelf> Empty() {
  return {{"Bundles", "button_saleofday", "store/card_bundle"},
          {"Deals", "button_dailydeals", "store/card_deal"},
          {"Flash", "button_flashsale", "store/card_flash"},
          {"Diamonds", "button_gemshop", "store/card_gems"},
          {"Coins", "button_coinshop", "store/card_coins"}};
}

const ConfigTable<HotelShopConfig>& Rows() { return RavadIvodConfigManager::Instance().ShopList; }

Shelf::Place PlaceOf(int shopId, bool big) {
  return {std::to_string(shopId), big, [shopId] { return Wares::OfRow(shopId); }};
}

bool IsCurrency(const HotelShopConfig& row) { return row.ProductType == Diamond || row.ProductType == Gold; }
size_t ShelfOf(const HotelShopConfig& row) { return size_t(IsCurrency(row) ? row.Area - 1 : row.Area); }

void AddRows(std::vector<Shelf>& shelves) {
  for (const HotelShopConfig& row : Rows()) {
    const int type = row.ProductType;
    const bool currency = IsCurrency(row);
    const bool big = type == Bundle || type == SpecialPack || type == WeeklyCard1 || type == WeeklyCard2;
    const size_t shelf = ShelfOf(row);
    if (!row.OnSale || shelf >= shelves.size()) continue;
    if (!currency && !(IsFullShop() && (big || type == DailyDeal))) continue;
    shelves[shelf].places.push_back(PlaceOf(row.Id == StoreModel::PiggyDeal ? StoreModel::PiggyDealId() : row.Id, big));
  }
}

void AddFlashSale(Shelf& shelf, bool withVideos) {
  for (int i = 0; i < FlashSale::Slots; ++i)
    shelf.places.push_back({"Flash" + std::to_string(i), false, [=] { return Wares::FlashSlot(i, withVideos); }});
  shelf.places.push_back({"Restock", false, [] { return Wares::FlashRestock(Price::Diamonds); }});
  if (withVideos) shelf.places.push_back({"VideoRestock", false, [] { return Wares::FlashRestock(Price::Video); }});
}

}  // namespace

bool IsFullShop() {
  return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::ShopGuideLevel) &&
         MergeManager::Instance().boardType() == BoardType::defaultBoard;
}

std::vector<Shelf> Main() {
  std::vector<Shelf> shelves = Empty();
  auto& deals = shelves[Deals].places;
  if (IsFullShop()) deals.push_back({"Gift", false, Wares::FreeGift});
  AddRows(shelves);
  if (!IsFullShop()) return shelves;
  for (const PosType& position : AdStoreConfigManager::Instance().PosTypeList) {
    const int id = position.Id;
    deals.push_back({"Video" + std::to_string(id), position.IsBig(), [id] { return Wares::VideoPosition(id); }});
  }
  deals.push_back({"VideoTasks", false, Wares::VideoTasks});
  deals.push_back({"VideoRestock", false, Wares::VideoRestock});
  AddFlashSale(shelves[Flash], false);
  return shelves;
}

std::vector<Shelf> Legacy() {
  std::vector<Shelf> shelves = Empty();
  AddRows(shelves);
  if (IsFullShop()) AddFlashSale(shelves[Flash], true);
  Shelf adverts{"NoAdverts", "", "store/card_bundle"};
  if (const HotelShopConfig* row = Rows().Find(&HotelShopConfig::ProductType, PermanentCard_RemoveInter))
    adverts.places.push_back(PlaceOf(row->Id, false));
  shelves.insert(shelves.begin() + Diamonds, adverts);
  return shelves;
}

std::vector<Shelf> Compact(const std::function<bool()>& expanded) {
  std::vector<Shelf> shelves{Empty()[Bundles], Empty()[Diamonds]};
  for (const HotelShopConfig& row : Rows()) {
    const bool big = row.ProductType == Bundle || (row.ProductType == LimitBundle && row.OnMainPage);
    if (!row.OnSale || (!big && row.ProductType != Diamond)) continue;
    Shelf::Place place = PlaceOf(row.Id, big);
    if (!row.OnMainPage) place.ware = [expanded, ware = place.ware] { return expanded() ? ware() : Ware(); };
    (big ? shelves.front() : shelves.back()).places.push_back(std::move(place));
  }
  return shelves;
}

// A row that lacks any of this is left off the shelves, or given away.
CHECK_TABLES(ShopRows) {
  const auto& game = RavadIvodConfigManager::Instance();
  Each(Rows(), [&](const HotelShopConfig& row) {
    const int type = row.ProductType;
    Need(!row.OnSale || ShelfOf(row) <= Coins, "no shelf has this Area");
    if (type == DailyDeal) return Id(game.DailyShopList, row.Id);
    Need(type == Sale || ProductKind::Of(row), "nothing sells this ProductType");
    Need(row.DiamondPrice > 0 || (row.Price > 0 && !row.Product_Id.empty()),
         "it needs a DiamondPrice, or a Price and a Product_Id");
    Need(row.Product_Id.empty() || Rows().FindAll(&HotelShopConfig::Product_Id, row.Product_Id).size() == 1,
         "another row has this Product_Id");
    if (IsCurrency(row)) {
      const int area = 1 + (type == Diamond ? Diamonds : Coins);
      Need(row.Area == area, Format("its shelf is Area {0}", area));
      Need(row.Amount > 0, "it needs an Amount");
    }
    if (type == Bundle || type == LimitBundle)
      Need(game.BundleList.Find(&HotelBundleConfig::ShopItemId, row.Id), "no row of bundle has it as ShopItemId");
  });
}

}  // namespace larkmoor::Shelves
