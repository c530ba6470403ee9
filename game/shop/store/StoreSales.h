#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"

namespace larkmoor {

struct SGetShopConfig;
struct ShopOrder;
struct ShopSaleConfig;
struct StorageStoreSaleItem;

// Only discounts and free ones change what the store shows and takes.
enum class StoreSaleGemType { Normal, HandselMultiples, SecondDiscount, BuyGetFree, BuyGetSpin };

// What the server has put on one row of the shop.
struct StoreSaleConfig {
  int ShopItemId = 0;
  StoreSaleGemType kind = StoreSaleGemType::Normal;
  int StoreSaleData1 = 0;  // purchases that earn the free ones
  int StoreSaleData2 = 0;  // how many those are; of a discount, its percents
  int StoreSaleData3 = 0;  // the row that has the lower price
  std::string OpenType, OpenTypeParam;
  std::string StoreSaleInsId;          // progress is kept under this
  int64_t StartTime = 0, EndTime = 0;  // milliseconds, server time; it runs between them

  StoreSaleGemType StoreSaleType(bool ignoreEndTime = false) const;  // Normal unless it is running for this player
};

// The server's sales, and how far the player has come in them.
class StoreSales {
 public:
  void RequestActivityInfosFromServer();                      // unless its last answer is still fresh
  void ParseActivityServerData(const SGetShopConfig& reply);  // in place of all sales before

  const std::vector<StoreSaleConfig>& SaleConfigs() const { return sales_; }
  const StoreSaleConfig* GetSaleConfigByShopId(int shopId) const;  // running or not
  const StoreSaleConfig* Running(int shopId, StoreSaleGemType kind) const;
  const StoreSaleConfig* GetDiscountOne() const;  // the first that players can see
  int PaidRowOf(int shopId) const;                // the row whose price it has now

  // Buy so many, get some free. The order that completes them brings a debt: the shop has a button to claim it, and
  // whoever doesn't gets it at the next arrival at home.
  void Bind(ShopOrder& order) const;
  void AddBuyCount(ShopOrder order);
  int GetBuyCount(int shopId) const;
  bool HasEarnedFree(int shopId) const;
  bool IsClaim(int shopId) const;
  bool ClaimFree(int shopId, engine::Vec2 from = {});
  void SendActivityBI() const;

 private:
  StorageStoreSaleItem* GetSaleItem(int shopId) const;
  void OweFree(const ShopOrder& order);

  std::vector<StoreSaleConfig> sales_;
  std::optional<int64_t> fetchedAt_;  // seconds, device time
};

}  // namespace larkmoor
