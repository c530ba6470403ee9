#pragma once
#include <map>
#include <optional>
#include <set>

#include "engine/core/Math.h"
#include "game/core/Manager.h"
#include "game/shop/store/AdStore.h"
#include "game/shop/store/DailyGift.h"
#include "game/shop/store/FlashSale.h"
#include "game/shop/store/ProductKind.h"
#include "game/shop/store/StoreSales.h"

namespace larkmoor {

struct Product;
struct ProfileResolvedEvent;
struct Receipt;
struct StorageStoreItem;
enum class PurchaseOutcome;

// The shop without a screen. All that costs money is bought here, and is granted exactly once, even if its window or
// the game has closed meanwhile:
//
//   price->SetText(StoreModel::Instance().GetPriceText(shopId));
//   StoreModel::Instance().Purchase(shopId, button->WorldPosition(), {this, [this](bool got) { if (got) Leave(); }});
//
// What a product type brings is said by its ProductKind.
class StoreModel : public Manager<StoreModel>, public StoreSales, public FlashSale, public AdStore, public DailyGift {
 public:
  // Tells the purchase service what there is. What was paid for and never arrived follows once the player is home, as
  // does what the other save brought when one of two was chosen.
  void InitIAP();

  // --- The catalogue
  static const HotelShopConfig* GetShopConfigById(int shopId);
  const Product* GetProductInfo(int shopId) const;      // none unless the purchase service knows it
  std::string GetPriceText(int shopId) const;           // what Purchase would take now
  std::optional<ShopOrder> OrderFor(int shopId) const;  // what it would bring; none if it isn't for sale now
  static bool AreKnownGoods(const std::vector<ItemData>& goods);

  // --- How often a row was bought; days begin at midnight UTC
  static StorageStoreItem& GetStorageItem(int shopId);
  static int GetTodayBuyCount(int shopId);
  static void AddItemCount(int shopId);

  // --- The deals of the day that the board points to
  static constexpr int PiggyDeal = 400, OtherPiggyDeal = 403;
  static int PiggyDealId();  // of this player's test group
  static bool IsCanBuyPiggyStoreItem() { return GetTodayBuyCount(PiggyDealId()) < 1; }
  static bool IsCanBuyEnergyBoxStoreItem();

  // --- Buying. The goods fly from `from`; `then` is called exactly once, in a later frame. A row whose last purchase
  // is still under way isn't sold again. Each success is told by HOTEL_PURCHASE_SUCCESS, too.
  void Purchase(int shopId, Vec2 from = {}, Callback<bool /*granted*/> then = {});
  void DeliverUnfinished();

  // Listeners for a product type, or eProductType::Any. They only hear of it: nothing is granted in them.
  using Listener = Callback<const HotelShopConfig&, const std::string& /*transaction*/>;
  void AddOnGetIPARewardCallback(Listener listener, int productType);
  void AddOnIPARewardFailedCallback(Listener listener, int productType);

  void OnWake() override;

 private:
  using Listeners = std::map<int, Signal<const HotelShopConfig&, const std::string&>>;

  bool Begin(int shopId, Vec2 from, const Callback<bool>& then);
  bool IsUnderWay(int shopId) const;
  bool OnPurchased(PurchaseOutcome outcome, const Receipt& receipt, Vec2 from);
  bool Deliver(const Receipt& receipt, Vec2 from);
  bool GetIPAReward(const ShopOrder& order, const std::string& transaction, Vec2 from);
  Routine DeliverAtHome();
  void DeliverSoon();
  void OnSaveChosen(const ProfileResolvedEvent&);  // purchases of the other one may have come along
  void OnLiveEvent();                              // it may be the one that a purchase waits for

  Listeners onSuccess_, onFailure_;
  std::set<int> asked_;  // rows that the service hasn't answered for
  RoutineHandle delivery_;
};

}  // namespace larkmoor
