#pragma once
#include <initializer_list>

namespace larkmoor {

class HotelLevelCollection;

// What an order can bring besides its price.
enum class OrderAttrType {
  WinStreak,  // golden: it waits for ever
  LevelRush,
  MoreCoin,
  Easter,
  Sakura,
};

// The extras of a guest's order. A level has so many of each to hand out, and spreads them over its orders by chance.
class OrderAttrs {
 public:
  bool Has(OrderAttrType type) const { return marks_ & Bit(type); }

  void OnOrderGenerate(HotelLevelCollection& level, std::initializer_list<OrderAttrType> excluded);
  void OnOrderFinished(HotelLevelCollection& level);  // the level counts them
  void OnOrderTimeOut();                              // those of the seasons wait for the guest's next order

 private:
  static unsigned Bit(OrderAttrType type) { return 1u << unsigned(type); }

  unsigned marks_ = 0;
};

}  // namespace larkmoor
