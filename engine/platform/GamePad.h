#pragma once
#include <vector>

namespace engine {

// The motors of the game pad that is connected, if one is.
class GamePad {
 public:
  struct Pulse {
    int milliseconds;
    int strength;  // to 255; 0 is a pause
  };

  static bool CanVibrate();
  static void Vibrate(std::vector<Pulse> pulses);  // one after the other, in place of what is playing
};

}  // namespace engine
