#pragma once
#include <cstdint>
#include <vector>

#include "tools/sounds/Recipe.h"

inline constexpr int Rate = 44100;

// One note in one channel. Different seeds sound a little different, as two players would.
std::vector<float> PlayNote(const Note& note, uint32_t seed);

// A filter that may be turned while it runs.
class Filter {
 public:
  void Tune(float hertz);
  void Feed(float sample);
  float Low() const { return low_; }
  float Band() const { return band_ * damping_; }
  float High() const { return high_; }

 private:
  float tuned_ = 0, g_ = 0, damping_ = 1.2f, state1_ = 0, state2_ = 0, low_ = 0, band_ = 0, high_ = 0;
};
