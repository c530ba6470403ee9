#pragma once
#include <algorithm>

#include "engine/core/World.h"

namespace larkmoor {

// Keeps what fails from being tried without a pause: each failure in a row doubles the one before the next try.
class Backoff {
 public:
  static constexpr double First = 2, Longest = 60;  // seconds

  void Failed() {
    pause_ = std::clamp(2 * pause_, First, Longest);
    until_ = engine::GameClock().RealTime() + pause_;
  }
  void Succeeded() { pause_ = until_ = 0; }
  bool Resting() const { return engine::GameClock().RealTime() < until_; }

 private:
  double pause_ = 0, until_ = 0;
};

}  // namespace larkmoor
