#pragma once
#include <algorithm>

#include "engine/core/Callback.h"

namespace larkmoor {
using namespace engine;

// Counts up to an interval, as long as its owner updates it.
class Timer {
 public:
  explicit Timer(float interval) : interval_(interval) {}

  float Current() const { return current_; }
  float Interval() const { return interval_; }
  bool IsOver() const { return current_ >= interval_; }
  float Normalize() const { return interval_ <= 0 ? 1 : current_ / interval_; }

  bool Update(float deltaTime) {  // whether it is over
    current_ = std::min(current_ + deltaTime, interval_);
    return IsOver();
  }

 private:
  float current_ = 0, interval_;
};

// Tells of cycles on its way, and of its end at every update from then on.
class AdvancedTimer : public Timer {
 public:
  AdvancedTimer(float interval, float cycle) : Timer(interval), cycle_(cycle) {}

  Callback<AdvancedTimer&> onCycle, onEnd;
  void Pause() { paused_ = true; }
  void Start() { paused_ = false; }

  bool Update(float deltaTime) {
    if (paused_) return false;
    const bool over = Timer::Update(deltaTime);
    inCycle_ += deltaTime;
    if (inCycle_ >= cycle_) {
      inCycle_ -= cycle_;
      Call(onCycle);
    }
    if (over) Call(onEnd);
    return over;
  }

 private:
  // By value: the callback may be replaced while it runs.
  void Call(Callback<AdvancedTimer&> callback) {
    Guarded("timer", [&] { callback(*this); });
  }

  float cycle_, inCycle_ = 0;
  bool paused_ = false;
};

}  // namespace larkmoor
