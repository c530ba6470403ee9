#include "game/shop/offers/HotelSpecialOfferModel.h"

#include <set>

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/TableCheck.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/shop/store/ProductKind.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

const ConfigTable<HotelSpecialOfferConfig>& Rows() { return RavadIvodConfigManager::Instance().SpecialOfferConfigList; }

bool Bind(const HotelShopConfig& sold, ShopOrder& order) {
  const HotelSpecialOfferConfig* row = HotelSpecialOfferModel::GetConfigByShopID(sold.Id);
  if (!row) return false;
  order.SetGoods(ItemData::Zip(row->RewardItemList, row->RewardItemCountList));
  const HotelSpecialOffer offer(row->OfferType);
  return offer.IsWorking() && offer.Cfg() == row;
}

bool Grant(const ShopOrder& order) {
  if (const HotelSpecialOfferConfig* row = HotelSpecialOfferModel::GetConfigByShopID(order.shopId))
    HotelSpecialOffer(row->OfferType).PurchasedSuccessfully(*row);
  return true;
}

REGISTER(ProductKind, .type = eProductType::StaterPack, .bind = Bind, .grant = Grant);
REGISTER(ProductKind, .type = eProductType::SpecialOffer, .bind = Bind, .grant = Grant);

}  // namespace

void HotelSpecialOfferModel::OnWake() {
  EventDispatcher& events = EventDispatcher::Instance();
  events.AddEventListener(Events::HOTEL_LEVEL_PASS, this, &HotelSpecialOfferModel::OnLevelPass);
  events.AddEventListener(Events::HOTEL_LEVEL_FAILD, this, &HotelSpecialOfferModel::OnLevelFaild);
  Repeat("time", 1, 1, [this] { std::ranges::for_each(offers_, &HotelSpecialOffer::Update); });
}

void HotelSpecialOfferModel::Init() {
  offers_.clear();
  WillOpenList.clear();
  for (const HotelSpecialOfferConfig& row : Rows()) {
    if (std::ranges::count(offers_, row.OfferType, &HotelSpecialOffer::Type) == 0) offers_.emplace_back(row.OfferType);
  }
}

const HotelSpecialOfferConfig* HotelSpecialOfferModel::GetConfigByShopID(int shopId) {
  return Rows().Find(&HotelSpecialOfferConfig::ShopItemId, shopId);
}

void HotelSpecialOfferModel::OnLevelPass(int nextLevelId) {
  for (const HotelSpecialOffer& offer : offers_) {
    if (offer.OnLevelPass(nextLevelId)) SetPopOffer(offer.Type());
  }
}

void HotelSpecialOfferModel::OnLevelFaild() {
  for (const HotelSpecialOffer& offer : offers_) {
    if (offer.OnLevelFaild()) SetPopOffer(offer.Type());
  }
}

void HotelSpecialOfferModel::SetPopOffer(int type) {
  if (std::ranges::count(WillOpenList, type) == 0) WillOpenList.push_back(type);
}

Ref<UIWindow> HotelSpecialOfferModel::PopUI() {
  if (WillOpenList.empty()) return {};
  const HotelSpecialOffer offer(WillOpenList.front());
  WillOpenList.erase(WillOpenList.begin());
  return offer.ShowUI();
}

CHECK_TABLES(HotelOffers) {
  std::set<int> types;
  Each(Rows(), [&](const HotelSpecialOfferConfig& row) {
    types.insert(row.OfferType);
    Need(HotelSpecialOfferModel::GetConfigByShopID(row.ShopItemId) == &row, "another has that row of the shop");
    if (const auto* sold = RavadIvodConfigManager::Instance().ShopList.Find(row.ShopItemId)) Text(sold->Description);
  });
  Need(types.size() <= HotelSpecialOfferModel::MostTypes, "the HUD has no room for so many types of special offers");
}

}  // namespace larkmoor
