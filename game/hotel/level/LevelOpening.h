#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

class HotelLevelCollection;

// What comes before a level's clock runs, one after the other: a dialogue, what has changed in the hotel, the goal.
// Each is left out where there is nothing to show.
class LevelOpening : public Referable {
 public:
  explicit LevelOpening(HotelLevelCollection& level) : level_(level) {}
  void Begin();

 private:
  void GameStart();
  void ShowNewBackground();
  void ShowUpgrades();
  void ShowGoal();
  void RealStart();

  HotelLevelCollection& level_;
};

}  // namespace larkmoor
