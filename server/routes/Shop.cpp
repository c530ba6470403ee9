#include "game/sdk/protocol/Shop.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "server/Route.h"

namespace larkmoor::server {
namespace {

// A row of content/server/sales.json.
struct Sale {
  RECORD(Sale)
  FIELD(Name, std::string);
  FIELD(ShopItemId, uint32_t) = 0;
  FIELD(Type, std::string);
  FIELD(Data1, int32_t) = 0;
  FIELD(Data2, int32_t) = 0;
  FIELD(Data3, int32_t) = 0;
  FIELD(FirstDay, std::string);  // "2027-01-31"; it begins at midnight UTC
  FIELD(Hours, int) = 0;
  FIELD(EveryDays, int) = 0;  // 0: only once
  FIELD(ManualEnd, bool) = false;
  FIELD(OpenType, std::string);
  FIELD(OpenParam, std::string);
};

struct Sales {
  RECORD(Sales)
  FIELD(sales, std::vector<Sale>);
};

constexpr int64_t Hour = 3'600'000, Day = 24 * Hour;

int64_t StartOf(const std::string& day) {
  using namespace std::chrono;
  int y = 0;
  unsigned m = 0, d = 0;
  std::sscanf(day.c_str(), "%4d-%2u-%2u", &y, &m, &d);
  const year_month_day date{year(y), month(m), std::chrono::day(d)};
  if (!date.ok()) throw std::runtime_error("a sale begins on '" + day + "', which is no day");
  return sys_days(date).time_since_epoch().count() * Day;
}

// Each sale's present round, or else its next; the earliest first.
Outcome GetShopConfig(Call& call, const CGetShopConfig&, SGetShopConfig& reply) {
  for (const Sale& sale : call.Read<Sales>("sales").sales) {
    const int64_t first = StartOf(sale.FirstDay), length = sale.Hours * Hour, period = sale.EveryDays * Day;
    const bool over = first + length <= call.now;
    if (over && period <= 0) continue;
    const int64_t round = over ? (call.now - first - length) / period + 1 : 0;
    const int64_t start = first + round * period;
    reply.ShopSaleConfigs.push_back({.ShopItemId = sale.ShopItemId,
                                     .ShopSaleInsId = sale.Name + "-" + std::to_string(round),
                                     .ShopSaleType = sale.Type,
                                     .ShopSaleData1 = sale.Data1,
                                     .ShopSaleData2 = sale.Data2,
                                     .ShopSaleData3 = sale.Data3,
                                     .StartTime = uint64_t(start),
                                     .EndTime = uint64_t(start + length),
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
