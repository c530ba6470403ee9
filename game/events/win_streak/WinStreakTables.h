#pragma once
#include <vector>

#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"

namespace larkmoor::WinStreak {

struct WinStreakBase {
  RECORD(WinStreakBase)
  FIELD(Id, int) = 0;
  FIELD(OpenType, std::vector<int>);  // as ActivityModel::CheckOpenType takes them
  FIELD(OpenTypeParam, std::vector<int>);
};

// What a streak of this length is worth.
struct WinStreakConfig {
  RECORD(WinStreakConfig)
  FIELD(Id, int) = 0;
  FIELD(WinTimes, int) = 0;
  FIELD(GoldOrder, int) = 0;  // golden orders in the next level
  // Every third row has a gift: a WinStreakBonus for the first time in a run, and one for later times.
  FIELD(BonusIdFirst, int) = 0;
  FIELD(BonusId, int) = 0;
};

struct WinStreakBonus {
  RECORD(WinStreakBonus)
  FIELD(Id, int) = 0;
  FIELD(Item, std::vector<int>);
  FIELD(Count, std::vector<int>);
  FIELD(Weight, std::vector<int>);
  FIELD(Times, int) = 0;  // how many of them are drawn; one may come again
};

}  // namespace larkmoor::WinStreak

namespace larkmoor {

class WinStreakConfigManager : public ConfigManager<WinStreakConfigManager> {
 public:
  WinStreakConfigManager() : ConfigManager("Configs/Events/WinStreak/eventwinstreak") { GuardBy("WinStreak"); }
  ConfigTable<WinStreak::WinStreakBase> WinStreakBaseList{*this, "winstreakbase"};  // the first row counts
  ConfigTable<WinStreak::WinStreakConfig> WinStreakConfigList{*this, "winstreakconfig"};
  ConfigTable<WinStreak::WinStreakBonus> WinStreakBonusList{*this, "winstreakbonus"};
};

}  // namespace larkmoor
