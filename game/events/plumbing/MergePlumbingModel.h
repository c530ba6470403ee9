#pragma once
#include "game/events/frame/ModelBase.h"

namespace larkmoor {

// The plumbing days: on a board of their own, pipes are merged, cleaned and laid to fill orders. Those earn stars,
// which raise the event's level; a chest with the prizes of all levels follows its end.
class MergePlumbingModel : public Activity::ModelBase<MergePlumbingModel> {
 public:
  static constexpr int Star = 501;  // as an item: who gets some gains as much experience

  void InitFromServerData(const ResActivity& record) override;
  void Dispose() override;
  bool IsActivityOpened() const override;

  struct Progress {
    int level = 1, exp = 0;
    int toNext = 0;  // 0 at the last level, which is never passed
  };
  Progress GetPlumbingExp() const;
  int GetPlumbingLevel() const { return GetPlumbingExp().level; }
  void AddPlumbingActivityExp(int count);
  void OweLevels() const;  // the prizes of those reached come after the end, if an order was filled
  bool IsLevelOwed(int level) const;

  bool IsShowPlumbingInfo() const;  // the player has confirmed the introduction
  void SetShowPlumbingInfo();

  void DebugClearLevel();
  void DebugClearBoard();
};

}  // namespace larkmoor
