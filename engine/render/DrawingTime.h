#pragma once

namespace engine {

// Of this thread alone, which other programs don't stretch.
double WorkedMilliseconds();

// Counts the time of its own life as drawing, for measures that want to tell the game's work from the driver's.
class DrawingTime {
 public:
  DrawingTime();
  ~DrawingTime();
  DrawingTime(const DrawingTime&) = delete;
  DrawingTime& operator=(const DrawingTime&) = delete;

  static double Milliseconds();  // so far
};

}  // namespace engine
