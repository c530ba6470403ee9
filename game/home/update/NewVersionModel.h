#pragma once
#include "game/core/Manager.h"
#include "game/rewards/Rewards.h"

namespace larkmoor {

struct NativeVersionChanged;

// Thanks players for updating the game: one gift for each version. It must exist before the save is read, which is when
// a new version is noticed.
class NewVersionModel : public Manager<NewVersionModel> {
 public:
  void Check(int version);  // the game has been updated to it
  bool IsWaiting() const;
  Rewards::Items Gift() const;
  Rewards::Items Claim();  // what the player has got by it; nothing unless a gift waits
  bool TryShowReward();

  void InitImmediately() override;

 private:
  void OnVersionChanged(const NativeVersionChanged& change);
};

}  // namespace larkmoor
