#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

struct StorageTaskItem : StorageBase {
  SAVE_RECORD(StorageTaskItem)
  FIELD(id, Saved<int32_t>);
};

struct StorageTaskGroup : StorageBase {
  SAVE_RECORD(StorageTaskGroup)
  FIELD(completedTasks, StorageDictionary<int32_t, StorageTaskItem>);  // by task id
  FIELD(curTasks, StorageList<StorageTaskItem>);                       // as shown
};

struct StorageEpicTaskItem : StorageBase {
  SAVE_RECORD(StorageEpicTaskItem)
  FIELD(taskId, Saved<int32_t>);
  FIELD(demonds, StorageList<int32_t>);       // item ids
  FIELD(demondsCount, StorageList<int32_t>);  // for each of them
  FIELD(generateTime, ServerMoment<uint64_t, seconds>);
  FIELD(taskType, Saved<int32_t>);  // 1 fixed, 2 random
};

struct StorageEpicTask : StorageBase {
  SAVE_RECORD(StorageEpicTask)
  FIELD(randomFinishTasks, StorageDictionary<int32_t, StorageEpicTaskItem>);  // by task id, like the next three
  FIELD(randomInTimeTasks, StorageDictionary<int32_t, StorageEpicTaskItem>);
  FIELD(constantFinishTasks, StorageDictionary<int32_t, StorageEpicTaskItem>);
  FIELD(constantInTimeTasks, StorageDictionary<int32_t, StorageEpicTaskItem>);
  FIELD(lastRefreshTime, ServerMoment<uint64_t, seconds>);  // 0 if there were never any
  FIELD(isShowNew, Saved<bool>);
};

struct StorageMergeDailyTask : StorageBase {
  SAVE_RECORD(StorageMergeDailyTask)
  FIELD(id, Saved<int32_t>);
  FIELD(demonds, Saved<int32_t>);  // the item asked for
  FIELD(demondsCount, Saved<int32_t>);
  FIELD(operateTime, ServerMoment<uint64_t, seconds>);  // of the last daily reset
  FIELD(progress, Saved<int32_t>);
  FIELD(awards, Saved<int32_t>);  // the item given
  FIELD(awardsCount, Saved<int32_t>);
  FIELD(isComplete, Saved<bool>);
};

struct StorageMergeFavor : StorageBase {
  SAVE_RECORD(StorageMergeFavor)
  FIELD(lv, Saved<int32_t>);
  FIELD(current_favor, Saved<int32_t>);
};

}  // namespace larkmoor
