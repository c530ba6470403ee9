#include "game/events/rivals/RivalTables.h"

#include <algorithm>
#include <numeric>

#include "game/config/TableCheck.h"

namespace larkmoor::Rivals {
namespace {

struct BoardCheck : TableCheck {
  explicit BoardCheck(const Tables& tables) {
    Each(tables.RankRewardList, [&](const RankReward& prize) {
      if (prize.RewardType == RankReward::ForPlace) Range("RewardRange", prize.RewardRange);
      Need(!prize.RewardRange.empty(), "RewardRange is empty");
      Rewards(prize.RewardIds, prize.RewardCounts);
      Rewards(prize.ExhibitionRewardIds, prize.ExhibitionRewardCounts);
    });
    Each(tables.AIDataList, [&](const AIData& kind) {
      Id(tables.AIGlobalList, kind.GlobalId);
      Alike("ScoreRangle and ScoreWeight", kind.ScoreRangle, kind.ScoreWeight);
      Need(std::accumulate(kind.ScoreWeight.begin(), kind.ScoreWeight.end(), 0) > 0, "it never scores");
      const AIGlobal* manner = tables.AIGlobalList.Find(kind.GlobalId);
      Need(!manner || kind.Interval > manner->LowerTime, "Interval must be more than its LowerTime");
    });
    const int names = int(NamesConfigManager::Instance().AIRandomNameList.size());
    Each(tables.AIPutList, [&](const AIPut& put) {
      if (put.Type == AIPut::ByLastPlace) Range("Parameter", put.Parameter);
      EachId(tables.AIDataList, put.AiType);
      Alike("AiType and AiCount", put.AiType, put.AiCount);
      Need(std::ranges::all_of(put.AiCount, [](int count) { return count >= 0; }), "AiCount is below 0");
      Need(std::accumulate(put.AiCount.begin(), put.AiCount.end(), int64_t(0)) <= names,
           "there are fewer names than rivals");
    });
    for (const int type : {AIPut::First, AIPut::Winner, AIPut::Otherwise}) {
      Need(tables.AIPutList.Find(&AIPut::Type, type), "aiput needs a row of type " + std::to_string(type));
    }
  }
};

}  // namespace

bool Tables::Counts(const RankReward& prize) const {
  return RankBaseList.empty() || prize.Group == RankBaseList[0].RewardGroupId;
}

const RankReward* Tables::PrizeFor(int place) const {
  for (const RankReward& prize : RankRewardList) {
    const auto& range = prize.RewardRange;
    const bool isForPlaces = Counts(prize) && prize.RewardType == RankReward::ForPlace && range.size() == 2;
    if (isForPlaces && range[0] <= place && place <= range[1]) return &prize;
  }
  return nullptr;
}

std::vector<const RankReward*> Tables::PrizesForPoints() const {
  auto prizes = RankRewardList.FindAll(&RankReward::RewardType, RankReward::ForPoints);
  std::erase_if(prizes, [this](const RankReward* prize) { return !Counts(*prize); });
  return prizes;
}

bool Tables::Gives(int showroomItem) const {
  return std::ranges::any_of(RankRewardList, [=, this](const RankReward& prize) {
    return Counts(prize) && std::ranges::count(prize.ExhibitionRewardIds, showroomItem) > 0;
  });
}

std::vector<std::string> Tables::Faults() const { return BoardCheck(*this).faults; }

}  // namespace larkmoor::Rivals
