#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"
#include "game/config/ItemData.h"
#include "game/core/Registry.h"
#include "game/sdk/analytics/ItemChangeReason.h"

namespace larkmoor {

struct HotelShopConfig;

// The column ProductType of the shop's table.
namespace eProductType {
enum : int {
  Any = -1,  // for listeners
  Diamond = 0,
  Gold = 1,
  Sale = 2,  // only the lower price of another row, while that is on sale
  Bundle = 3,
  StaterPack = 4,
  SpecialOffer = 5,
  PiggyBank = 6,
  BattlePassGoldenTicket = 8,
  Recall = 9,
  LimitBundle = 12,
  DailyDeal = 13,
  PermanentCard_RemoveInter = 15,
  WeeklyCard1 = 16,  // the first one
  SpecialPack = 17,
  WeeklyCard2 = 18,        // each further one
  BattlePassGiftBag = 19,  // levels and the golden ticket; levels alone share 18
  BuildingBundle = 20,
  BoardBundle = 21,  // for the board of an event; each claims its own
};
}

// What the player is promised at the tap. It travels with the receipt, so this is what arrives, however late.
struct ShopOrder {
  RECORD(ShopOrder)
  FIELD(shopId, int) = 0;
  FIELD(type, int) = eProductType::Any;  // the row's, which an update may take away before the goods arrive
  FIELD(paidId, int) = 0;                // the row whose price was paid: another one during a sale
  FIELD(ids, std::vector<int>);
  FIELD(counts, std::vector<int>);
  FIELD(sale, std::string);    // the server's that was on, and
  FIELD(free, int) = 0;        // how many more of the same it owes for this purchase
  FIELD(board, int) = 0;       // whose reward list takes merge items, as BoardType
  FIELD(note, std::string);    // the seller's own, such as which offer or event this was
  FIELD(source, std::string);  // how the player came to it, for the reports: "store", "icon", "auto"...

  std::vector<ItemData> Goods() const { return ItemData::Zip(ids, counts); }
  void SetGoods(const std::vector<ItemData>& goods);
};

// How a product type is sold. A feature adds one line beside its model, and leaves out what it doesn't need:
//
//   REGISTER(ProductKind, .type = eProductType::PiggyBank,
//            .bind = [](const HotelShopConfig&, ShopOrder& order) {
//              order.SetGoods({{ResourceId::Diamond, Bank().Content()}});
//              return Bank().CanBeBroken();
//            },
//            .grant = [](const ShopOrder&) { return Bank().Empty(), true; });
//
// The store itself gives the order's goods, counts, saves and reports. A type without such a line isn't sold.
struct ProductKind {
  int type;
  // For a type that two features share: whether this row is mine. One with this test goes before one without.
  bool (*claims)(const HotelShopConfig& row) = nullptr;
  // Whether the row is for sale now, and what it brings; the order comes with the row's bundle, if it has one. Cells
  // ask this too, so it must change nothing else. What is sold for the board of an event says so: `order.board`.
  bool (*bind)(const HotelShopConfig& row, ShopOrder& order) = nullptr;
  // All besides the goods, exactly once for each payment: maybe after a restart, when the offer is long over. False,
  // with nothing changed, keeps the purchase waiting: for the next start, or the next change of any live event.
  bool (*grant)(const ShopOrder& order) = nullptr;
  // In place of the goods' flight to their counters.
  void (*show)(const ShopOrder& order, const std::vector<ItemData>& granted) = nullptr;
  // Where the seller's windows leave the order's source; see AppConst.
  const std::string* source = nullptr;
  // What the reports say of the goods.
  BiEventLarkmoor::ItemChangeReason reason = BiEventLarkmoor::ItemChangeReason::Iap;

  static const ProductKind* Of(const HotelShopConfig& row);
};

}  // namespace larkmoor
