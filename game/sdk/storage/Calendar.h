#pragma once
#include "engine/core/Clock.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct ProfileReplacedEvent;

// Keeps a wrong date from doing harm, so that nobody else needs to think of it: what the save says of the past lies in
// the past. A clock that leaps ahead is believed, but the save from before is kept. If the clock then goes back,
//
//  - and nothing was played meanwhile, the game goes on from that save: the look under a wrong date never was;
//  - else all stays, and what was noted under the wrong date moves back by as much.
//
// Where no such leap explains it, it is now that the clock is wrong, and until it is right again the game goes by its
// own time, which runs on from the last play. An hour more or less is nothing.
class Calendar : public Manager<Calendar> {
 public:
  void Begin();  // as soon as the save is read

  // Only where all is read anew afterwards, for the save may become another. True if it has.
  bool Settle();

  // The game goes by its own time, and the player hasn't heard of it yet. It may be a save that was made under a wrong
  // date, though: if the player says so, the next Settle moves all that it has noted to the present. Once a month, or
  // one could gain by it.
  bool HasNews() const { return hasNews_; }
  bool MayMove() const { return mayMove_; }
  void Told(bool dateIsRight);

 private:
  using Source = engine::Clock::Source;

  int64_t Judge(Source source, int64_t shown);
  bool Settle(Source source);
  void OnSaveReplaced(const ProfileReplacedEvent&);

  bool hasNews_ = false, mayMove_ = false, dateIsRight_ = false;
};

}  // namespace larkmoor
