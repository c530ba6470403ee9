#include "game/events/returning/RecallTables.h"

#include "game/config/TableCheck.h"
#include "game/events/returning/RecallModel.h"

namespace larkmoor {

CHECK_TABLES(Recall) {
  using namespace Recall;
  const RecallConfigManager& tables = RecallConfigManager::Instance();
  Need(!tables.RecallBaseList.empty(), "recallbase needs a row");
  Each(tables.RecallBaseList, [&](const RecallBase& base) {
    Need(!base.OpenArg.empty() && base.Duration > 0, "a welcome needs OpenArg and Duration");
  });
  Each(tables.RecallLoginList, [&](const RecallLogin& gift) { Rewards(gift.ItemId, gift.ItemCount); });
  Each(tables.RecallTaskList, [&](const RecallTask& task) {
    Rewards(task.ItemId, task.ItemCount);
    Need(task.ObjectiveType >= RecallModel::Money && task.ObjectiveType <= RecallModel::PassLevel &&
             task.ObjectiveValue > 0,
         "nobody can do this task");
  });
}

}  // namespace larkmoor
