#include "game/hotel/level/LevelEvent.h"

#include <algorithm>

#include "engine/core/World.h"
#include "game/hotel/level/LevelState.h"
#include "game/ui/WindowClass.h"

namespace larkmoor::LevelEvents {
namespace {

// An event that fails disturbs neither the level nor the others.
template <class Part, class Call>
void Each(Part LevelEvent::*part, Call call) {
  std::vector<LevelEvent> events = Registered<LevelEvent>();
  std::ranges::stable_sort(events, {}, &LevelEvent::order);
  for (const LevelEvent& event : events) {
    if (event.*part) engine::Guarded("an event in a level", [&] { call(event.*part); });
  }
}

}  // namespace

void Start(LevelState& level) {
  Each(&LevelEvent::onStart, [&](auto start) { start(level); });
  level.RemainGoldOrder = level.GoldOrderCount;
}

void End(const LevelState& level, bool won) {
  Each(&LevelEvent::onEnd, [&](auto end) { end(level, won); });
}

void Quit() {
  Each(&LevelEvent::onQuit, [](auto quit) { quit(); });
}

LevelWarning Warning(const LevelState& level, int levelId) {
  LevelWarning first;
  Each(&LevelEvent::warning, [&](auto ask) {
    if (!first.window.empty()) return;
    const LevelWarning warning = ask(level, levelId);
    if (!warning.window.empty() && WindowClass::Find(warning.window)) first = warning;
  });
  return first;
}

void Report(const LevelState& level, BiEventBellcrest::LevelInfo& record) {
  Each(&LevelEvent::report, [&](auto report) { report(level, record); });
}

}  // namespace larkmoor::LevelEvents
