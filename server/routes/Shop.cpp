#include "game/sdk/protocol/Shop.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "server/Rounds.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

// A row of content/server/sales.json.
struct Sale : Recurring {
  RECORD(Sale, Recurring)
  FIELD(ShopItemId, uint32_t) = 0;
  FIELD(Type, std::string);
  FIELD(Data1, int32_t) = 0;
  FIELD(Data2, int32_t) = 0;
  FIELD(Data3, int32_t) = 0;
  FIELD(ManualEnd, bool) = false;
  FIELD(OpenType, std::string);
  FIELD(OpenParam, std::string);
};

// Each sale's present round, or else its next; the earliest first.
Outcome GetShopConfig(Call& call, const CGetShopConfig&, SGetShopConfig& reply) {
  for (const Sale& sale : call.ReadRows<Sale>("sales")) {
    const int64_t length = sale.Hours * Hour;
    std::optional<Round> round;
    engine::Guarded("the sale " + sale.Name, [&] { round = RoundAt(call.now, sale, length); });
    if (!round) continue;
    reply.ShopSaleConfigs.push_back({.ShopItemId = sale.ShopItemId,
                                     .ShopSaleInsId = sale.Name + "-" + std::to_string(round->number),
                                     .ShopSaleType = sale.Type,
                                     .ShopSaleData1 = sale.Data1,
                                     .ShopSaleData2 = sale.Data2,
                                     .ShopSaleData3 = sale.Data3,
                                     .StartTime = uint64_t(round->start),
                                     .EndTime = uint64_t(round->start + length),
                                     .ManualEnd = sale.ManualEnd,
                                     .OpenType = sale.OpenType,
                                     .OpenParam = sale.OpenParam});
  }
  std::ranges::stable_sort(reply.ShopSaleConfigs, {}, &ShopSaleConfig::StartTime);
  return {};
}
ROUTE(GetShopConfig);

}  // namespace
}  // namespace larkmoor::server
