#pragma once
#include <memory>
#include <string>
#include <utility>

#include "engine/core/Callback.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct StorageRewardSendCenter;

// What events owe the player and may only hand over later, such as the prize of a ranking that is still running. It
// waits in the save; once it is due, the next arrival at home tells of it in a popup, whose button opens its chest.
class RewardSendCenter : public Manager<RewardSendCenter> {
 public:
  void Resigter(std::unique_ptr<StorageRewardSendCenter> reward);  // in place of an earlier one of its event
  void Logout(const std::string& eventId);
  bool Owes(const std::string& eventId) const;

  bool PickDue();                                                  // the oldest that is due, if there is one
  const StorageRewardSendCenter* GetRewardSendCenterData() const;  // that one, for the popup
  void GetReward() { Pay(std::exchange(picked_, {})); }
  // Pays and forgets what is owed for this event, and shows the chest. False if that is nothing, or was paid before.
  bool Pay(const std::string& eventId, Callback<> then = {});

 private:
  std::string picked_;
};

}  // namespace larkmoor
