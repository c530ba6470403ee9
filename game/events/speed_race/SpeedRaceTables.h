#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"
#include "game/events/rivals/RivalTables.h"

namespace larkmoor::SpeedRace {

struct RaceRewardConfig {
  RECORD(RaceRewardConfig)
  FIELD(Rank, int) = 0;
  FIELD(RewardIds, std::vector<int>);
  FIELD(RewardNums, std::vector<int>);
  FIELD(BoxIcon, std::string);    // its picture at the end of a lane
  FIELD(RewardBoxType, int) = 0;  // a GiftBoxType
};

// The rules of a race. Rates and buffs are out of 10000; a buff is a part of a rival's usual time that is added to it,
// or taken off.
struct RaceAIGlobal {
  RECORD(RaceAIGlobal)
  FIELD(ID, int) = 0;
  FIELD(TotalCount, int) = 0;      // levels
  FIELD(CompletionBuff, int) = 0;  // added while the player has passed none
  FIELD(FirstRacebuff, int) = 0;   // added in the player's first race
  FIELD(FirstRankBuff, int) = 0;   // taken off while the player leads
  FIELD(SubRank, int) = 0;         // for who is so many places behind the player
  FIELD(SubRankBuff, int) = 0;     // this is taken off
  // What the player does may slow the rivals for the rest of the game: how likely it is, and how much that adds.
  FIELD(ItemBuffRate, int) = 0;  // a booster in a level
  FIELD(ItemBuffValue, int) = 0;
  FIELD(StartBuffRate, int) = 0;  // one before a level
  FIELD(StartBuffValue, int) = 0;
  FIELD(RelifeBuffRate, int) = 0;  // a second chance
  FIELD(RelifeBuffValue, int) = 0;
  FIELD(ComboBuffRate, int) = 0;  // several races won in a row
  FIELD(ComboBuffValue, int) = 0;
};

// How one kind of rival plays.
struct RaceAIData {
  RECORD(RaceAIData)
  FIELD(ID, int) = 0;
  FIELD(Interval, int) = 0;          // seconds for a try
  FIELD(CompleteRate, int) = 0;      // of 10000 tries, so many pass the level
  FIELD(CompleteInterval, int) = 0;  // every so many tries one does for sure; 0: none
};

// Four rivals that race together.
struct RaceAIPut {
  enum Case { Usual = 1, Winner, AfterFirstWin, Racer = 5 };

  RECORD(RaceAIPut)
  FIELD(ID, int) = 0;  // a Case
  FIELD(InputID, std::vector<int>);
};

}  // namespace larkmoor::SpeedRace

namespace larkmoor {

class SpeedRaceConfigManager : public ConfigManager<SpeedRaceConfigManager> {
 public:
  SpeedRaceConfigManager() : ConfigManager("Configs/Events/SpeedRace/eventspeedRace") { GuardBy("SpeedRace"); }
  ConfigTable<SpeedRace::RaceRewardConfig> RaceRewardConfigList{*this, "racerewardconfig"};
  ConfigTable<SpeedRace::RaceAIGlobal> RaceAIGlobalList{*this, "raceaiglobal"};  // the first row counts
  ConfigTable<SpeedRace::RaceAIData> RaceAIDataList{*this, "raceaidata"};
  ConfigTable<SpeedRace::RaceAIPut> RaceAIPutList{*this, "raceaiput"};
  ConfigTable<Rivals::AIRandomName> AIRandomNameList{*this, "airandomname"};  // only a run's own tables have it
};

}  // namespace larkmoor
