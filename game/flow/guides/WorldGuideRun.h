#pragma once
#include "game/flow/guides/WorldGuide.h"

namespace larkmoor {

// How far a script has come. It moves on only when a step has been done.
class WorldGuideRun {
 public:
  static constexpr float Patience = 3;  // seconds that it looks for a step's target

  explicit WorldGuideRun(WorldGuide guide) : script(std::move(guide)) {}
  const WorldGuide script;

  HotelWorldGuideStepEnum Step() const { return script.step; }
  bool CanWork(int value) const { return script.CanWork(value); }
  int Index() const { return index_; }
  int ResumePoint() const { return std::min(index_, script.resumesUpTo); }

  bool HasBegun() const { return state_ != State::Idle; }
  bool IsDue() const { return state_ == State::Due; }
  bool IsOutOfPatience() const { return missedFor_ >= Patience; }

  void Begin(int lastIndex);
  GuideStep Make();  // none while there is nothing to point at
  void Miss(float seconds) { missedFor_ += seconds; }
  void Found() { missedFor_ = 0; }
  void Advance(bool waitForWindow);  // ends it after the last step
  void Resume();
  void End();

 private:
  enum class State { Idle, Due, WaitsForWindow };
  State state_ = State::Idle;
  int index_ = 0;
  float missedFor_ = 0;
};

}  // namespace larkmoor
