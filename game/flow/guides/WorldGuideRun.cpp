#include "game/flow/guides/WorldGuideRun.h"

namespace larkmoor {

void WorldGuideRun::Begin(int lastIndex) {
  End();
  state_ = State::Due;
  index_ = std::clamp(lastIndex, 0, script.resumesUpTo);
}

GuideStep WorldGuideRun::Make() {
  GuideStep step;
  Guarded("guide", [&] { step = script.steps.at(index_)(); });
  return step;
}

void WorldGuideRun::Advance(bool waitForWindow) {
  state_ = waitForWindow ? State::WaitsForWindow : State::Due;
  if (++index_ == int(script.steps.size())) End();
}

void WorldGuideRun::Resume() {
  if (state_ == State::WaitsForWindow) state_ = State::Due;
}

void WorldGuideRun::End() {
  state_ = State::Idle;
  index_ = 0;
  missedFor_ = 0;
}

}  // namespace larkmoor
