#pragma once
#include "engine/core/Math.h"
#include "engine/render/Sprite.h"

namespace larkmoor {

// What rises over a guest who has been served. It only shows what the level has counted already; whatever counts
// towards the goal flies there, too. Places are the world's.
struct GuestThanks {
  bool like = false, smile = false, matchedRoom = false;
  engine::SpritePtr levelRush, collect;
  int collected = 1;  // of the latter

  void Show(engine::Vec2 head) const;
  static void ShowCoins(int coins, engine::Vec2 head);
};

}  // namespace larkmoor
