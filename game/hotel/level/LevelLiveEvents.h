#pragma once
#include "engine/render/Sprite.h"

namespace larkmoor {

struct LevelState;

// All that levels and live events have to do with each other.
namespace LevelLiveEvents {

void OnStart(LevelState& level);  // gives it the orders that bring something for them
void OnEnd(const LevelState& level, bool won);
void OnQuit();

int SakuraCoinsPerOrder();
engine::SpritePtr SakuraCoinSprite();
engine::SpritePtr EasterEggSprite();

}  // namespace LevelLiveEvents

}  // namespace larkmoor
