#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"

// Whom players compete with on a Leaderboard, and for what.
namespace larkmoor::Rivals {

// How one kind of rival scores. Rates are out of 10000.
struct AIData {
  RECORD(AIData)
  FIELD(Id, int) = 0;
  FIELD(Interval, int) = 0;              // seconds between two tries
  FIELD(CompleteRate, int) = 0;          // how often one succeeds
  FIELD(ScoreRangle, std::vector<int>);  // what it can bring then, and
  FIELD(ScoreWeight, std::vector<int>);  // how often each
  FIELD(CompleteInterval, int) = 0;      // every so many tries one succeeds for sure; 0: none does
  FIELD(GlobalId, int) = 0;
};

// How a rival minds the player. Parts of its interval and rate are out of 10000.
struct AIGlobal {
  RECORD(AIGlobal)
  FIELD(Id, int) = 0;
  FIELD(PlayNoScore, int) = 0;  // part of the interval that is added while the player has no points
  FIELD(PlayFirst, int) = 0;    // and in the player's first competition
  FIELD(ScoreHigher, int) = 0;  // with such a lead
  FIELD(HigherRate, int) = 0;   // its rate loses this part
  FIELD(HigherTime, int) = 0;   // and its interval grows by so many seconds
  FIELD(ScoreLower, int) = 0;   // so far behind
  FIELD(LowerRate, int) = 0;    // its rate gains this part
  FIELD(LowerTime, int) = 0;    // and its interval shrinks by so many seconds
};

// Who comes to a board.
struct AIPut {
  enum Case { First = 1, Winner, ByLastPlace, Otherwise };

  RECORD(AIPut)
  FIELD(Id, int) = 0;
  FIELD(Type, int) = 0;                // a Case
  FIELD(Parameter, std::vector<int>);  // ByLastPlace: from which place to which
  FIELD(AiType, std::vector<int>);
  FIELD(AiCount, std::vector<int>);  // of each
};

// A prize.
struct RankReward {
  enum Kind { ForPlace = 1, ForPoints };

  RECORD(RankReward)
  FIELD(Id, int) = 0;
  FIELD(Group, int) = 0;
  FIELD(RewardType, int) = ForPlace;
  FIELD(RewardRange, std::vector<int>);  // from which place to which, or the points that it takes
  FIELD(BoxType, int) = 0;               // a ChestType
  FIELD(RewardIds, std::vector<int>);
  FIELD(RewardCounts, std::vector<int>);
  FIELD(ExhibitionRewardIds, std::vector<int>);  // for the showroom: the first that the player lacks
  FIELD(ExhibitionRewardCounts, std::vector<int>);

  // As a star cup's tables may call them.
  OTHER_NAME(Rank, RewardRange)
  OTHER_NAME(Type, BoxType)
  OTHER_NAME(RewardID, RewardIds)
  OTHER_NAME(RewardCount, RewardCounts)
};

// Says which group of prizes counts. Without it all do.
struct RankBase {
  RECORD(RankBase)
  FIELD(Id, int) = 0;
  FIELD(RewardGroupId, int) = 0;
};

struct AIRandomName {
  RECORD(AIRandomName)
  FIELD(Id, int) = 0;
  FIELD(RandomName, std::string);
};

// The tables of a board, as a part of its event's module:
//
//   Rivals::Tables Rank{*this, "rankreward"};
struct Tables {
  Tables(ConfigModule& module, std::string rewards)
      : RankRewardList(module, std::move(rewards)),
        AIDataList(module, "aidata"),
        AIGlobalList(module, "aiglobal"),
        AIPutList(module, "aiput"),
        RankBaseList(module, "rankbase"),
        AIRandomNameList(module, "airandomname") {}

  const RankReward* PrizeFor(int place) const;  // none from some place on
  std::vector<const RankReward*> PrizesForPoints() const;
  bool Gives(int showroomItem) const;       // for some place or points
  std::vector<std::string> Faults() const;  // for the event's CHECK_TABLES to add to its own

  ConfigTable<RankReward> RankRewardList;
  ConfigTable<AIData> AIDataList;
  ConfigTable<AIGlobal> AIGlobalList;
  ConfigTable<AIPut> AIPutList;

  // Only a run's own tables have these.
  ConfigTable<RankBase> RankBaseList;
  ConfigTable<AIRandomName> AIRandomNameList;

 private:
  bool Counts(const RankReward& prize) const;
};

// The names of rivals in every event whose run brings none.
class NamesConfigManager : public ConfigManager<NamesConfigManager> {
 public:
  NamesConfigManager() : ConfigManager("Configs/Events/Rivals/names") {}
  ConfigTable<AIRandomName> AIRandomNameList{*this, "airandomname"};
};

}  // namespace larkmoor::Rivals
