#pragma once
#include "game/events/rivals/RivalTables.h"

namespace larkmoor {

// A stage of the star cup.
struct RankListBase {
  RECORD(RankListBase)
  FIELD(ID, int) = 0;
  FIELD(Unlock, int) = 0;       // decorated places that it takes
  FIELD(RemainTask, int) = 0;   // orders that must be left to fill
  FIELD(ActiveTime, int) = 0;   // hours that it lasts
  FIELD(RefreshTime, int) = 0;  // minutes after which an open board shows what rivals have done
  FIELD(NextID, int) = 0;       // the one after it, unless it EndsCup
  FIELD(Time, int) = 0;         // hours between it and the next one
};

class RankListConfigManager : public ConfigManager<RankListConfigManager> {
 public:
  RankListConfigManager() : ConfigManager("Configs/Events/RankList/eventranklist") { GuardBy("StarCup"); }
  ConfigTable<RankListBase> RankListBaseList{*this, "ranklistbase"};
  Rivals::Tables Rank{*this, "ranklistreward"};

  // As the file's last stage does, unless it names itself as the next one.
  bool EndsCup(const RankListBase& stage) const {
    return &stage == &RankListBaseList[RankListBaseList.size() - 1] && stage.NextID != stage.ID;
  }
};

}  // namespace larkmoor
