#include "game/events/speed_race/SpeedRaceTables.h"

#include "game/config/TableCheck.h"
#include "game/events/speed_race/Race.h"

namespace larkmoor {

CHECK_TABLES(SpeedRace) {
  using namespace SpeedRace;
  const SpeedRaceConfigManager& tables = SpeedRaceConfigManager::Instance();
  Need(!tables.RaceAIGlobalList.empty() && tables.RaceAIGlobalList[0].TotalCount > 0, "a race needs levels");
  for (int place = 1; place <= Race::Opponents + 1; ++place) Id(tables.RaceRewardConfigList, place);
  Each(tables.RaceRewardConfigList, [&](const RaceRewardConfig& prize) {
    Rewards(prize.RewardIds, prize.RewardNums);
    Picture(prize.BoxIcon);
  });
  Each(tables.RaceAIDataList, [&](const RaceAIData& kind) { Need(kind.Interval > 0, "a try takes some time"); });
  for (const int lineUp : {RaceAIPut::Usual, RaceAIPut::Winner, RaceAIPut::AfterFirstWin, RaceAIPut::Racer})
    Id(tables.RaceAIPutList, lineUp);
  Each(tables.RaceAIPutList, [&](const RaceAIPut& lineUp) {
    EachId(tables.RaceAIDataList, lineUp.InputID);
    Need(lineUp.InputID.size() == Race::Opponents, "InputID needs four rivals");
  });
}

}  // namespace larkmoor
