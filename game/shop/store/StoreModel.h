#pragma once
#include <map>

#include "game/core/Manager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {

// Not open yet: what players buy in the shop.
class StoreModel : public Manager<StoreModel> {
 public:
  int GetTodayBuyCount(int /*shopId*/) const { return 0; }
  bool GetDiscountOne() const { return false; }  // whether something is on sale
  bool IsCanBuyPiggyStoreItem() const { return false; }
  bool IsCanBuyEnergyBoxStoreItem() const { return false; }
  std::map<int, int> GetAdStoreItems() { return {}; }  // item ids by position
  int GetAdStoreItemLefyBuyCount(int /*position*/, int /*itemId*/) const { return 0; }
  const StorageFlashSale& GetDailyShopItems() { return HotelSave().flashSale; }
  int GetBuyDailyItemCount(int /*index*/) const { return 0; }  // that are left
  void RequestActivityInfosFromServer() {}                     // for its sales
};

}  // namespace larkmoor
