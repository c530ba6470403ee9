#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

struct StorageTaskItem;

struct StorageActivityEaster : StorageBase {
  SAVE_RECORD(StorageActivityEaster)
  FIELD(easterEeg, Saved<int32_t>);                                    // how many eggs
  FIELD(boughtCollections, StorageList<int32_t>);                      // ids
  FIELD(getTaskProgress, StorageList<int32_t>);                        // ids of the awards claimed in older versions
  FIELD(completedTasks, StorageDictionary<int32_t, StorageTaskItem>);  // by task id
  FIELD(curTasks, StorageList<StorageTaskItem>);                       // as shown
  FIELD(finishTaskCount, Saved<int32_t>);
  FIELD(showRvTime, ServerMoment<uint64_t, seconds>);
  FIELD(showGuideCount, Saved<int32_t>);
};

struct StorageActivityTaskItem : StorageBase {
  SAVE_RECORD(StorageActivityTaskItem)
  FIELD(id, Saved<int32_t>);
  FIELD(mapId, Saved<int32_t>);                            // the pipes'
  FIELD(demondsPos, StorageDictionary<int32_t, int32_t>);  // the tile that shows a wanted item, by item id
};

struct StorageActivityAppearTasks : StorageBase {
  SAVE_RECORD(StorageActivityAppearTasks)
  FIELD(appearTasks, StorageList<int32_t>);  // ids of tasks already drawn
};

// A run of the plumbing event.
struct StorageActivityTaskGroup : StorageBase {
  SAVE_RECORD(StorageActivityTaskGroup)
  FIELD(completedTasks, StorageDictionary<int32_t, StorageActivityTaskItem>);    // by task id
  FIELD(curTasks, StorageDictionary<int32_t, StorageActivityTaskItem>);          // by chain
  FIELD(appearedTasks, StorageDictionary<int32_t, StorageActivityAppearTasks>);  // by pool
  FIELD(isGetRewards, Saved<bool>);
  FIELD(isFirstShowInfo, Saved<bool>);
  FIELD(enterTime, ServerMoment<uint64_t, seconds>);
};

struct StorageActivitySynthesisTaskData : StorageBase {
  SAVE_RECORD(StorageActivitySynthesisTaskData)
  FIELD(startTime, ServerMoment<int64_t>);
  FIELD(id, Saved<int32_t>);
  FIELD(count, Saved<int32_t>);
  FIELD(maxCount, Saved<int32_t>);
  FIELD(isFinish, Saved<bool>);
  FIELD(getReward, Saved<bool>);  // only older versions wrote it
};

// A run of the event that counts merges.
struct StorageActivitySynthesisTask : StorageBase {
  SAVE_RECORD(StorageActivitySynthesisTask)
  FIELD(nowDataId, Saved<int32_t>);                                            // the stage
  FIELD(allSynThesisTaskData, StorageList<StorageActivitySynthesisTaskData>);  // the stages reached
  FIELD(isFinishAll, Saved<bool>);
  FIELD(lastPopActivityID, Saved<int32_t>);  // the stage then
  FIELD(lastPopTime, ServerMoment<int64_t>);
  FIELD(startTime, ServerMoment<int64_t>);      // of the stage
  FIELD(haveDouble, Saved<bool>);               // unused
  FIELD(doubleEndTime, ServerMoment<int64_t>);  // merges count twice until then
  FIELD(mergeCount, Saved<int32_t>);            // not yet counted in the stage
  FIELD(mergeAllCount, Saved<int32_t>);
};

}  // namespace larkmoor
