#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Callback.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct StorageRewardSendCenter;

// Hands over what events owe the player, see OwedPrize, if it isn't claimed in time, or can't be, such as the prize of
// a ranking. Once it is due, the next arrival at home tells of it in a popup, whose button opens its chest.
class RewardSendCenter : public Manager<RewardSendCenter> {
 public:
  bool PickDue();                                                  // the first that is due, if there is one
  const StorageRewardSendCenter* GetRewardSendCenterData() const;  // that one, for the popup
  void GetReward() { Pay(std::exchange(picked_, {})); }
  // All that is owed under this id, in one chest. False if that is nothing, or was paid before.
  bool Pay(const std::string& id, Callback<> then = {});

  // --- A run of an event. Its prizes have its id, or begin with that and "-".
  // What was due within seconds after the first of each pair of ends moves to the second.
  void Postpone(const std::string& run, const std::vector<std::pair<int64_t, int64_t>>& ends);
  void Forget(const std::string& run);  // that it was paid; what it owes stays

 private:
  std::string picked_;
};

}  // namespace larkmoor
