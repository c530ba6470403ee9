#pragma once
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// A merge may bring a second copy of its result in a bubble. Unless it is paid for in time, it bursts into a few coins.
class MergeBubbles : BoardRules {
 public:
  using BoardRules::BoardRules;
  enum Kind { ForDiamonds, ForVideo };
  static constexpr int Life = 60, MostAtOnce = 3;

  MergeWait GetBubbleLeftCdTime(int index) const;
  bool IsForVideo(int index) const;
  int nowBubbleIndex = NoCell;  // where the last one came

  // Bubbles stand still while a video plays; a guide may hold one bubble or one offer.
  void PauseAllCdTime();
  void ResumAllCdTime();
  void PauseCd(int index);
  void ResumeCd(int index);

  // --- For the other rules of the board. The chance goes by the two that merged, the limits by their result.
  void AddBubbleMergeCount(int mergedId);
  int GetOccurBubbleRate(int mergedId) const;  // in percent; it grows with each merge that brings none
  bool TodayIsCanProductBubble(int id) const;
  bool MergeToProdcutBubble(int index, int mergedId);  // whether one came
  void BurstIfDue(int index);
  void Blow(int index, int id, Kind kind, int from = NoCell);

 private:
  void RecordBubbleInfo(int id);
};

}  // namespace larkmoor
