#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

// A sale on one item of the shop.
struct ShopSaleConfig : Message {
  RECORD(ShopSaleConfig, Message)
  WIRE(1, ShopItemId, uint32_t) = 0;
  WIRE(2, ShopSaleInsId, std::string);  // names the player's progress on it
  WIRE(3, ShopSaleType, std::string);
  WIRE(4, ShopSaleData1, int32_t) = 0;
  WIRE(5, ShopSaleData2, int32_t) = 0;
  WIRE(6, ShopSaleData3, int32_t) = 0;
  WIRE(7, StartTime, uint64_t) = 0;  // milliseconds since 1970
  WIRE(8, EndTime, uint64_t) = 0;
  WIRE(9, ManualEnd, bool) = false;
  WIRE(10, DisplayStyle, int32_t) = 0;
  WIRE(11, OpenType, std::string);   // kinds of conditions with commas between
  WIRE(12, OpenParam, std::string);  // a number for each
  WIRE(13, Config, std::string);
};

struct CGetShopConfig : Message {
  RECORD(CGetShopConfig, Message)
  using Reply = struct SGetShopConfig;
  WIRE(1, Platform, larkmoor::Platform) = larkmoor::Platform::Ios;
  WIRE(2, Version, uint64_t) = 0;
};
struct SGetShopConfig : Message {
  RECORD(SGetShopConfig, Message)
  WIRE(1, ShopBaseConfigs, std::string);
  WIRE(2, ShopSaleConfigs, std::vector<ShopSaleConfig>);
};

}  // namespace larkmoor
