#pragma once
#include <set>

#include "game/hotel/lessons/HotelGuideGameEvent.h"

namespace larkmoor {

struct LevelState;

// Tells a level's guides when something special comes up for the first time, and remembers whom they can point at.
class GuideCues : public Referable {
 public:
  void Watch(LevelState& level);

 private:
  void Once(HotelGGEventTypeEnum cue, int paramId = 0);

  std::set<HotelGGEventTypeEnum> given_;
};

}  // namespace larkmoor
