#pragma once
#include <map>
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

// What events with a currency of their own share.
class ActivityUtils : public Manager<ActivityUtils> {
 public:
  std::string AvailableActivityType;  // the one that takes part in the running level, if one does
  bool IsActivityAvailableInGameState(std::string_view type) const {
    return !type.empty() && type == AvailableActivityType;
  }

  // Who counts a token. One that nobody counts is ignored.
  void SetAddTokenCallback(int rewardId, Callback<int /*count*/, bool /*announce*/> add) {
    counters_[rewardId] = std::move(add);
  }
  void AddToken(int rewardId, int count, bool announce) { counters_[rewardId](count, announce); }

 private:
  std::map<int, Callback<int, bool>> counters_;
};

}  // namespace larkmoor
