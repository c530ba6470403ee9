#pragma once
#include <vector>

#include "tools/sounds/Recipe.h"

struct Mix {
  int channels = 1;
  std::vector<float> samples;  // of all channels in turn
};

// Effects come out in mono, loops in stereo and with their end flowing into their start.
Mix Perform(const Recipe& recipe);
