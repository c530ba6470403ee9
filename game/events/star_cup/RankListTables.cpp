#include "game/events/star_cup/RankListTables.h"

#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(StarCup) {
  const RankListConfigManager& tables = RankListConfigManager::Instance();
  Need(!tables.RankListBaseList.empty(), "the star cup needs a stage");
  Each(tables.RankListBaseList, [&](const RankListBase& stage) {
    Need(stage.ActiveTime > 0 && stage.RefreshTime > 0, "ActiveTime and RefreshTime must be at least 1");
    if (stage.NextID != 0 && !tables.EndsCup(stage)) Id(tables.RankListBaseList, stage.NextID);
  });
  std::ranges::move(tables.Rank.Faults(), std::back_inserter(faults));
}

}  // namespace larkmoor
