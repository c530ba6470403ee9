#pragma once
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// The charges and clocks of producers. There are four kinds:
//   stored    gains some charges in each period, up to a limit; the first times it runs dry, the period is a short one
//   counted   gets all its charges back a while after the last one
//   timed     gives by itself every so many seconds, and holds up to three outputs that find no room
//   one-life  is used up with its last charge
// Any of them may have to be activated first. Asking changes nothing.
class MergeProducers : BoardRules {
 public:
  using BoardRules::BoardRules;

  int GetLeftProductCount(int index) const;
  MergeWait GetLeftProductTime(int index) const;  // until a dry one has charges again
  MergeWait GetLeftActiveTime(int index) const;   // until it has opened
  MergeWait GetTimeProductCd(int index) const;    // until a timed one that holds nothing gives
  MergeWait WaitOf(int index) const;              // whichever of them runs
  bool IsReady(int index) const;                  // it has something to give now

  bool GainsByTime() const;         // anything on the board does
  bool IsHaveOpenBox() const;       // some activation clock runs
  int GetOneProductLeftCd() const;  // seconds of the first long recharge on the board, or 0
  int GetLeftDiamondsSpeedCount(int index) const;

  // --- For the other rules of the board
  static void GiveFirstCharges(StorageMergeItem& item, const MergeItem& row);
  void SpendCharge(int index);
  void RefreshMaxStoreCount(int index);  // adds what has become due
  void KeepWait(int index);              // what is left of it counts for the next time; before a refill
  void Refill(int index, int charges);
  void CountDiamondsSpeedUp(int index);
  void SpeedUpAllItem(int seconds);

  void ResetBuildStoreMax(int index);  // for testers: one charge is left
};

}  // namespace larkmoor
