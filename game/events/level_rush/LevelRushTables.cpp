/*
 * Checks the event's tables: there must be a base row and a task, and each task needs its picture,
 * name, prize, window template, target, time and amounts per level.
 */
#include "game/events/level_rush/LevelRushTables.h"

#include <cctype>

#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(LevelRush) {
  const LevelRushConfigManager& tables = LevelRushConfigManager::Instance();
  Need(!tables.LevelRushBaseList.empty(), "levelrushbase needs a row");
  Need(!tables.LevelRushTaskList.empty(), "there is nothing to cook");
  Each(tables.LevelRushTaskList, [&](const LevelRushTaskConfig& task) {
    Picture(task.MaterialIcon);
    Text(task.FlowerName);
    Rewards(task.TaskBonus, task.BonusNum);
    // It comes from a server, and becomes a part of a path.
    Need(!task.Flower.empty() && std::ranges::all_of(task.Flower, [](unsigned char c) { return std::isalnum(c); }),
         "Flower is a name of letters and digits");
    Window("EventLevelRush/" + task.Flower);
    Need(task.TaskCollectionValue > 0 && task.TaskDuration > 0, "a task needs a target and time");
    // The empty test must come first, since ranges::min may not be called on an empty range. One
    // zero among the amounts is enough to fail.
    Need(!task.CollectionValueInLevel.empty() && std::ranges::min(task.CollectionValueInLevel) > 0,
         "each level brings something");
  });
}

}  // namespace larkmoor
