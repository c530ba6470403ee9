#pragma once
#include "game/rewards/Rewards.h"

namespace larkmoor {

struct DailyBonus;
struct SignBonus;

// The calendar: a reward for each day on which the player comes, week after week, and beside that a track of thirty
// such days with gifts along it. A missed day loses nothing. Days are the server's and begin at midnight UTC; only one
// that is later than the last counts.
class DailyBonusModel : public Manager<DailyBonusModel> {
 public:
  static constexpr int WeekDays = 7, DailyDays = 30;
  static constexpr char Window[] = "VexloUI/Daily30Bouns/Day30UI";

  bool CheckDailyBonus() const;  // today's reward waits
  bool TryPopDailyBonus();
  void RollOver();  // to a new week and a new track, on the first day after they were through

  int Count() const;                                // days claimed of this week
  const DailyBonus* GetConfigByDay(int day) const;  // of this week, from 0
  Rewards::Items ClaimBonus();                      // what was granted

  int GiftProgress() const;
  bool CanDoProgress() const;
  Rewards::Items TryClaimGift();  // takes today's step, and grants the gift that lies there, if one does
  static std::vector<const SignBonus*> Gifts();
};

}  // namespace larkmoor
