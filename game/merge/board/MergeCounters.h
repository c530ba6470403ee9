#pragma once
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// How much the player has done on this board. Adverts, guides and the piggy bank go by it.
class MergeCounters : BoardRules {
 public:
  using BoardRules::BoardRules;

  void AddMergeCount(int id, int newId);  // two of `id` have become `newId`
  int GetMergeCount() const;
  int GetTodayMergeCount() const;

  void AddFinishTaskCount();
  int GetFinishTaskCount() const;
  void AddDecoCount();
  int GetDecoCount() const;

 private:
  void EndGuideStep(int newId);
};

}  // namespace larkmoor
