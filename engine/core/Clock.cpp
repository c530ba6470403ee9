/*
 * Advances game, real and device time once per NextFrame and holds the values until the next one.
 * The device shows either the system clock plus a shift or, with a positive step, a count that
 * grows with simulated real time. The judge, if set, turns that reading into the device time, to
 * which the server's distance is added.
 */
#include "engine/core/Clock.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>

namespace engine {

constexpr double LongestFrame = 0.25;

Clock::Clock() : lastSteady_(SteadySeconds()), shown_(SystemMilliseconds()), deviceTime_(shown_) {}

int64_t Clock::SystemMilliseconds() {
  return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch())
      .count();
}

double Clock::SteadySeconds() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

void Clock::Simulate(int64_t milliseconds, float step) {
  step_ = step;
  SetDeviceTime(milliseconds);
}

void Clock::SetDeviceTime(int64_t milliseconds) {
  // Read before deviceTime_ moves, so that a known server clock keeps its reading: at 5000, with
  // the device set from 4000 to 1000, serverAhead_ goes from 1000 to 4000.
  const int64_t server = ServerTime();
  shown_ = simulatedFrom_ = milliseconds;
  simulatedSince_ = realTime_;
  deviceAhead_ = milliseconds - SystemMilliseconds();
  deviceTime_ = Judged(Source::Device, shown_);
  if (serverKnown_) serverAhead_ = server - deviceTime_;
}

int Clock::DeviceOffset(int64_t milliseconds) const {
  if (offset_ != Unset) return offset_;
  std::time_t seconds = milliseconds / 1000;
  std::tm local{};
  localtime_r(&seconds, &local);
  return int(local.tm_gmtoff);
}

void Clock::NextFrame() {
  ++frame_;
  double steady = SteadySeconds();
  // A stall of 3 seconds counts as 0.25.
  realDelta_ = step_ > 0 ? step_ : float(std::clamp(steady - lastSteady_, 0.0, LongestFrame));
  lastSteady_ = steady;
  delta_ = realDelta_ * scale_;
  realTime_ += realDelta_;
  time_ += delta_;
  // Counted from where the simulation began, not added up frame by frame, so that rounding to
  // milliseconds doesn't pile up.
  shown_ = step_ > 0 ? simulatedFrom_ + std::llround((realTime_ - simulatedSince_) * 1000)
                     : SystemMilliseconds() + deviceAhead_;
  deviceTime_ = Judged(Source::Device, shown_);
}

}  // namespace engine
