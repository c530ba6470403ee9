#pragma once
#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"

namespace larkmoor {

// A day of the calendar. The first seven rows are the first week, the other seven every later one.
struct DailyBonus {
  RECORD(DailyBonus)
  FIELD(Id, int) = 0;
  FIELD(DailyReward, int) = 0;
  FIELD(RewardNum, int) = 0;
};

// A gift on the way through thirty days.
struct SignBonus {
  RECORD(SignBonus)
  FIELD(Id, int) = 0;
  FIELD(BonusOrder, int) = 0;  // the day
  FIELD(Bonus, std::vector<int>);
  FIELD(BonusNum, std::vector<int>);
};

class DailyBonusConfigManager : public ConfigManager<DailyBonusConfigManager> {
 public:
  DailyBonusConfigManager() : ConfigManager("Configs/Module/dailybonus") {}

  ConfigTable<DailyBonus> DailyBonusList{*this, "dailybonus"};
  ConfigTable<SignBonus> SignBonusList{*this, "signbonus"};
};

// A parcel. Those of one day come in the order of their ids, and hold one piece of each thing.
struct OnlineReward {
  static constexpr int AnyDay = -1;

  RECORD(OnlineReward)
  FIELD(Id, int) = 0;
  FIELD(CdTime, int) = 0;  // minutes after the one before
  FIELD(RewardItem, std::vector<int>);
  FIELD(IsRandom, bool) = false;  // it holds only RewardNum of them, drawn by Power
  FIELD(RewardNum, int) = 0;
  FIELD(Power, std::vector<int>);
  FIELD(PlayedDay, int) = AnyDay;  // from 1; AnyDay serves days without rows of their own
};

class OnlineRewardConfigManager : public ConfigManager<OnlineRewardConfigManager> {
 public:
  OnlineRewardConfigManager() : ConfigManager("Configs/Module/onlinereward") {}

  ConfigTable<OnlineReward> RewardsList{*this, "rewards"};
};

}  // namespace larkmoor
