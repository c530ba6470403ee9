#pragma once
#include "game/shop/store/RefreshHours.h"

namespace larkmoor {

struct StorageFlashSale;

// A few merge items for coins or diamonds: parts of producers first, then mostly what the player's orders ask for.
class FlashSale {
 public:
  static constexpr int ProducerSlots = 2, dailyCount = 5, Slots = ProducerSlots + dailyCount;
  enum class RefreshBy { Video, Diamonds };

  static const StorageFlashSale& GetDailyShopItems();  // drawn anew if that is due
  static RefreshHours FlashSaleHours();

  static int GetBuyDailyItemCount(int index);  // how often the slot can still be bought
  static bool IsCanBuyDailyItem(int index) { return GetBuyDailyItemCount(index) > 0; }
  static void BuyDailyItem(int index);  // only counts

  static int GetDiamondsRefreshPrice();          // dearer each time until the next hour; 0: not for sale
  static void RefreshDailyShop(RefreshBy paid);  // which the caller has seen to
};

}  // namespace larkmoor
