#pragma once
#include <string_view>

#include "engine/render/Sprite.h"
#include "game/core/Registry.h"

namespace larkmoor {

struct LevelState;
namespace BiEventBellcrest {
struct LevelInfo;
}

// What would be lost by giving up a level, in a window of the event's own.
struct LevelWarning {
  std::string_view window;  // none: nothing is at stake
  int count = 0;
};

// What a live event has to do with the hotel's levels. It leaves out what it doesn't need:
//
//   REGISTER(LevelEvent, .order = 30, .onStart = [](LevelState& level) { level.RemainLevelRushOrder = 4; },
//            .onEnd = [](const LevelState& level, bool won) { if (won) Collect(level.FinishedLevelRushOrder); });
struct LevelEvent {
  int order = 0;                                 // smaller ones first
  void (*onStart)(LevelState& level) = nullptr;  // gives it the orders that bring something extra
  void (*onEnd)(const LevelState& level, bool won) = nullptr;
  void (*onQuit)() = nullptr;  // the player has left it, however it has ended
  LevelWarning (*warning)(const LevelState& level, int levelId) = nullptr;  // only the first one is shown
  void (*report)(const LevelState& level, BiEventBellcrest::LevelInfo& record) = nullptr;
};

namespace LevelEvents {

void Start(LevelState& level);
void End(const LevelState& level, bool won);
void Quit();
LevelWarning Warning(const LevelState& level, int levelId);  // of those whose window there is
void Report(const LevelState& level, BiEventBellcrest::LevelInfo& record);

}  // namespace LevelEvents

// The picture of what an event wants from the latest level, if it wants anything: it marks the way there.
inline constinit Hook<engine::SpritePtr()> WantedFromLevels;

}  // namespace larkmoor
