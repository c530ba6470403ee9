#include "game/events/win_streak/WinStreakTables.h"

#include <numeric>

#include "game/config/TableCheck.h"
#include "game/events/win_streak/WinStreakActivityModel.h"

namespace larkmoor {

CHECK_TABLES(WinStreak) {
  using namespace WinStreak;
  const WinStreakConfigManager& tables = WinStreakConfigManager::Instance();
  Need(!tables.WinStreakBaseList.empty(), "winstreakbase needs a row");
  bool hasGift = false;
  Each(tables.WinStreakConfigList, [&](const WinStreakConfig& streak) {
    Need(streak.WinTimes > 0 && streak.GoldOrder >= 0, "a streak has wins, and no fewer than 0 golden orders");
    if (streak.WinTimes % WinStreakActivityModel::WINSTREAK_CYCLE) return;
    hasGift = true;
    EachId(tables.WinStreakBonusList, {streak.BonusIdFirst, streak.BonusId});
  });
  Need(hasGift, "no streak has a gift");
  Each(tables.WinStreakBonusList, [&](const WinStreakBonus& bonus) {
    Rewards(bonus.Item, bonus.Count);
    Alike("Item and Weight", bonus.Item, bonus.Weight);
    Need(bonus.Times <= 1000, "too much is drawn");
    Need(bonus.Times > 0 && std::accumulate(bonus.Weight.begin(), bonus.Weight.end(), 0) > 0, "nothing can be drawn");
  });
}

}  // namespace larkmoor
