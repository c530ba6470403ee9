/*
 * A countdown through falling moods: Start sets the first, and each Tick that exceeds Length()
 * goes one mood down with the clock at 0, until Gone stops it.
 */
#include "game/hotel/actors/Patience.h"

#include <algorithm>
#include <utility>

namespace larkmoor {

void Patience::Init(const std::vector<float>& seconds, float factor, int firstMood) {
  for (size_t i = 0; i < seconds_.size() && i < seconds.size(); ++i) seconds_[i] = seconds[i] * factor;
  mood_ = nextStart_ = firstMood == Red || firstMood == Yellow ? Mood(firstMood) : Green;
}

void Patience::Start(float extraGreenSeconds) {
  mood_ = std::exchange(nextStart_, Green);
  extra_ = extraGreenSeconds;
  time_ = 0;
  running_ = true;
}

bool Patience::Tick(float seconds) {
  if (!running_) return false;
  time_ += seconds;
  if (time_ <= Length()) return false;
  // Counted on leaving green, so at most once per start.
  if (mood_ == Green) ++missedSmiles_;
  mood_ = Mood(mood_ - 1);
  time_ = 0;
  running_ = mood_ != Gone;
  return true;
}

void Patience::Refill() {
  if (!running_) return;
  if (mood_ != Green) --missedSmiles_;
  Start(extra_);
}

// Gone is ruled out first: Drops() would be 3, past the end of seconds_.
float Patience::Left() const { return mood_ == Gone || Length() <= 0 ? 0 : std::max(1 - time_ / Length(), 0.f); }

float Patience::Length() const { return seconds_[Drops()] + (mood_ == Green ? extra_ : 0); }

}  // namespace larkmoor
