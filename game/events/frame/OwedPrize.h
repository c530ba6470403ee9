#pragma once
#include <string>

#include "game/rewards/Rewards.h"

namespace larkmoor {

// What the player has won in an event, and still has to be shown. If that doesn't happen in time, the RewardSendCenter
// hands it over by itself:
//
//   const OwedPrize dish{ActivityId, ActivityType};
//   dish.Add(row.Prize(), EndTime, "UI_event_LevelRush_late_prize");   // on winning it
//   if (dish) Rewards::GiveInBox(dish.Take(), {reason}, GiftBoxType::Purple);
struct OwedPrize {
  std::string id, eventType;

  void Add(const Rewards::Items& items, int64_t due, const std::string& textKey) const;  // to what is owed already
  Rewards::Items Items() const;
  Rewards::Items Take() const;  // to be given at once
  explicit operator bool() const { return !Items().empty(); }
};

}  // namespace larkmoor
