#pragma once
#include <vector>

#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"

namespace larkmoor::Recall {

struct RecallBase {
  RECORD(RecallBase)
  FIELD(Id, int) = 0;
  FIELD(OpenType, std::vector<int>);  // as ActivityModel::CheckOpenType takes them
  FIELD(OpenTypeParam, std::vector<int>);
  FIELD(OpenArg, std::vector<int>);  // seconds away before the first welcome, the second...; the last one goes on
  FIELD(Duration, int) = 0;          // seconds that a welcome lasts
};

// The first gift of a welcome, the second...
struct RecallLogin {
  RECORD(RecallLogin)
  FIELD(Id, int) = 0;
  FIELD(ItemId, std::vector<int>);
  FIELD(ItemCount, std::vector<int>);
};

// The task of its first day, the second...
struct RecallTask {
  RECORD(RecallTask)
  FIELD(Id, int) = 0;
  FIELD(ObjectiveType, int) = 0;  // a RecallModel::TaskTarget
  FIELD(ObjectiveValue, int) = 0;
  FIELD(ItemId, std::vector<int>);
  FIELD(ItemCount, std::vector<int>);
};

}  // namespace larkmoor::Recall

namespace larkmoor {

class RecallConfigManager : public ConfigManager<RecallConfigManager> {
 public:
  RecallConfigManager() : ConfigManager("Configs/EventRecallConfig/eventrecall") {}
  ConfigTable<Recall::RecallBase> RecallBaseList{*this, "recallbase"};  // the first row counts
  ConfigTable<Recall::RecallLogin> RecallLoginList{*this, "recalllogin"};
  ConfigTable<Recall::RecallTask> RecallTaskList{*this, "recalltask"};
};

}  // namespace larkmoor
