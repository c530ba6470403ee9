#pragma once
#include <vector>

#include "engine/animation/Motion.h"
#include "engine/core/World.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"

namespace engine {

// The game's busiest screen: a full merge board with orders and balances, on which everything moves while a finger
// drags things about. For measuring, and for proving that the same seed gives the same game.
class BusyBoard {
 public:
  explicit BusyBoard(uint64_t seed = 1);

  void RunFrame();
  void Rest();  // from now on nothing moves at all
  const Ref<SceneObject>& Window() const { return window_; }
  uint64_t Digest() const;  // of everything that a player could tell apart

  World world;
  Motion motion{world};
  Screen screen{world};
  Pointer pointer{world};

 private:
  friend class BoardCell;
  void MoveFinger();
  void Reward(Vec2 from, const char* balance, int count);

  Ref<SceneObject> window_;
  std::vector<Ref<SceneObject>> open_;  // cells that things can be dragged to
  Ref<SceneObject> from_, to_;
  int step_ = 0;
  bool resting_ = false;
};

}  // namespace engine
