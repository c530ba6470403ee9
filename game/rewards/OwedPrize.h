#pragma once
#include <cstdint>
#include <string>

#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/ReportText.h"

namespace larkmoor {

// A prize that the player has won in an event, and has yet to get. It stands in the save, in the one book of all that
// is owed. Whoever pays it takes it out of there, so it can't be paid twice, and nobody notes that it was claimed. One
// that nobody claims comes by itself, from the RewardSendCenter.
//
//   const OwedPrize dish{ActivityId, ActivityType};
//   dish.Add(row.Prize(), {EndTime, "UI_event_LevelRush_late_prize"});   // on winning it
//   if (dish) Rewards::GiveInBox(dish.Take(), {reason}, GiftBoxType::Purple);
//
// Prizes that a player claims one by one have names: {ActivityId, ActivityType, "box 6"}. Each of them is won once in a
// run; adding it again changes nothing, also after it has been paid. If nobody claims them, they come in one chest.
struct OwedPrize {
  std::string id, eventType, name = {};

  // How it comes if nobody claims it.
  struct Late {
    int64_t due = 0;           // milliseconds, server time
    std::string text = {};     // a key: what the player is told
    ReportParams values = {};  // for the places in that text
    ReportParams reported = {};
    ChestType chest = ChestType::Purple;
    std::vector<int> without = {};  // items that would be of no use then
  };
  // To what is owed already. Of the showroom's `pieces`, the first that the player lacks comes, too.
  void Add(const Rewards::Items& items, const Late& late, const Rewards::Items& pieces = {}) const;
  bool WasAdded() const;  // also if it holds nothing, or has a name and is paid

  static std::vector<OwedPrize> AllOf(const std::string& id);  // that are owed
  explicit operator bool() const;                              // it is owed
  Rewards::Items Items() const;
  Rewards::Items ItemsIfLate() const;
  Rewards::Items Take() const;  // to be given at once
  void Withdraw() const;        // one with a name, as if it had never been added
};

}  // namespace larkmoor
