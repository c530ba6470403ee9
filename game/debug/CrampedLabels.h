#pragma once
#include <string>
#include <vector>

namespace larkmoor {

// A line for each label on the screen whose words stand out of its box, or have shrunk too far to be read with ease.
// In a script, `watch labels` warns of each from then on.
std::vector<std::string> CrampedLabels();

}  // namespace larkmoor
