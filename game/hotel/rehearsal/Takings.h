#pragma once
#include <vector>

#include "game/hotel/level/LevelTypes.h"

namespace larkmoor {

class HotelLevelCollection;
class Patience;
struct Bill;

// What a level that is played in thought gains towards its goal.
class Takings {
 public:
  explicit Takings(const HotelLevelCollection& level);

  void Pay(Patience& patience, const Bill& bill);  // they wait for nothing then
  void PayOrder(Patience& patience, const std::vector<int>& prices);
  void PayCoins(int coins);
  void AddLove(int love) { love_ += love; }
  void OrderBringsMore() { ++moreCoinOrders_; }
  int Gain() const;

 private:
  const HotelLevelCollection& level_;
  int moreCoinOrders_;
  int gain_ = 0, love_ = 0;
};

}  // namespace larkmoor
