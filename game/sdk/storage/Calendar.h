#pragma once
#include <map>

#include "engine/core/Clock.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct ProfileReplacedEvent;
struct SaveTree;
struct StorageCommon;

// Keeps a wrong date from doing harm, so that nobody else needs to think of it: what the save says of the past lies in
// the past. A clock that leaps ahead is believed, but the save from before is kept. If the clock shows an earlier date
// than at the last play,
//
//  - and nothing was played since that date, the game goes on from that save: the look under a wrong date never was;
//  - else the game goes by its own time, which runs on from the last play;
//  - if the clock still does so at the next visit, it is believed, and all that was noted moves back with it.
//
// Should that have been a mistake, all moves on again when the clock leaps ahead. An hour more or less is nothing.
class Calendar : public Manager<Calendar> {
 public:
  void Begin();  // as soon as the save is read

  // Only where all is read anew afterwards, for the save may become another. True if it has.
  bool Settle();

  bool HasNews() const;  // the game goes by its own time, and the player hasn't heard of it yet
  void Told() { hasNews_ = false; }
  bool DateMayBeRight() const;  // the next visit may believe it

  // Whether that save, from another computer, has met no wrong date since it was the same as this one.
  static bool NeverWasWrong(const StorageCommon& save, const StorageCommon& before);

 private:
  using Source = engine::Clock::Source;
  int64_t Judge(Source source, int64_t shown);  // which time to go by
  void MoveOnAgain(Source source, int64_t leap);
  void Move(Source source, int64_t by, SaveTree* earlier);
  bool Settle(Source source);
  void OnSaveReplaced(const ProfileReplacedEvent&);

  bool hasNews_ = false;
  std::map<Source, int64_t> lastVisit_;  // what the clocks showed at its end
};

}  // namespace larkmoor
