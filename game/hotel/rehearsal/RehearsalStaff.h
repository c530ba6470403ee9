#pragma once
#include <functional>
#include <list>
#include <vector>

#include "game/hotel/actors/Patience.h"
#include "game/hotel/rehearsal/RehearsalTime.h"

namespace larkmoor {

class Employee;
class HotelBaseComponent;
class HotelLevelCollection;
class PointNodeParent;

struct RehearsalWalker {
  float speed;
  int place;                                              // a point
  float WalkTo(int point, const PointNodeParent& paths);  // the seconds that it takes
};

// The staff of a level that is played in thought. They see to the most urgent thing next, and lose no time in between.
class RehearsalStaff {
 public:
  struct Errand {
    const HotelBaseComponent& at;
    int item = 0;                                 // that is brought there; 0: none
    float seconds = 0;                            // that it takes there
    std::function<const Patience*()> patience{};  // of whoever waits for it, if anybody does
    bool taken = false, done = false;             // done: or no longer wanted
    float whim = 0;
  };

  RehearsalStaff(const HotelLevelCollection& level, const RehearsalTime& time);
  Errand& Ask(Errand errand);  // stays valid
  Routine Work(const Employee& one);

 private:
  Errand* Next(const Employee& one, bool brings = false);
  Ref<HotelBaseComponent> SourceOf(int item, int near) const;
  bool IsOnTheWay(const Errand& errand, int from, int to) const;
  float Fetch(int item, int near, RehearsalWalker& waiter);

  const HotelLevelCollection& level_;
  const RehearsalTime& time_;
  std::vector<int> held_;  // what the waiter had in his hands
  std::list<Errand> errands_;
};

}  // namespace larkmoor
