#pragma once
#include "game/rewards/Rewards.h"

namespace larkmoor {

struct OnlineReward;

// Each of the player's days brings a few parcels, each some minutes after the one before was opened. They are on their
// way while the game is closed, too. Times are milliseconds by the server's clock.
class OnlineRewardsModel : public Manager<OnlineRewardsModel> {
 public:
  static constexpr char Window[] = "Merge/MergeFreeExpress";

  void UpdateTime();  // begins a new day's parcels, if that has come
  bool IsUnlock() const;

  const OnlineReward* GetCurrentRewards() const;  // none once today's are all opened
  bool IsAllRewardsComplete() const { return !GetCurrentRewards(); }
  bool HaveRewards() const;                     // it has arrived
  int64_t GetCurrentCdTime() const;             // when it does; without one, the next midnight
  int64_t SecondsLeft() const;                  // until then
  std::string GetProgressText() const;          // "2/5"
  std::vector<int> GetRawRewardIDList() const;  // what the next one may hold, today or tomorrow
  Rewards::Items CompleteCurrentReward();       // opens it, if it has arrived; what was granted

  bool AddNotify();  // whether the player may be reminded once more today

 private:
  size_t OpenedToday() const;
};

}  // namespace larkmoor
