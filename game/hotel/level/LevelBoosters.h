#pragma once
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

class HotelLevelCollection;

// What boosters do to a level. Whoever spends one from the wallet while it runs has used it.
class LevelBoosters : public Referable {
 public:
  static constexpr int FlyShoes = 601, Sandglass = 602, DoubleCoins = 603, Music = 604;

  explicit LevelBoosters(HotelLevelCollection& level) : level_(level) {}

  void Begin(const std::vector<int>& chosen);  // and those that work without end at present
  void Give(int itemId);                       // works like one, but costs nothing and isn't counted

 private:
  void OnItemUse(int itemId);
  void SpeedUpStaff();

  HotelLevelCollection& level_;
};

}  // namespace larkmoor
