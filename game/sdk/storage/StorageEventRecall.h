#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"

namespace larkmoor {

struct StorageEventRecallTask : StorageBase {
  SAVE_RECORD(StorageEventRecallTask)
  FIELD(taskStartTime, Saved<uint64_t>);          // unused
  FIELD(taskFinishTime, ServerMoment<uint64_t>);  // 0 until claimed
  FIELD(taskProgressViewed, Saved<int32_t>);      // by the window
  FIELD(taskProgressViewed2, Saved<int32_t>);     // by the home screen
  FIELD(taskProgress, Saved<int32_t>);
};

// The event for players who return after a long time.
struct StorageEventRecall : StorageBase {
  SAVE_RECORD(StorageEventRecall)
  FIELD(openTimes, Saved<int32_t>);
  FIELD(openTime, ServerMoment<uint64_t>);  // 0 if it is closed
  FIELD(loginBonusTime, ServerMoment<uint64_t>);
  FIELD(loginBonusTimes, Saved<int32_t>);
  FIELD(taskPopTime, ServerMoment<uint64_t>);
  FIELD(tasks, StorageDictionary<int32_t, StorageEventRecallTask>);  // by day, from 0
  FIELD(bundleBuyTime, Saved<uint64_t>);                             // unused
  FIELD(bundleBuyTimes, Saved<int32_t>);
  FIELD(welcomedAfter, ServerMoment<uint64_t>);  // the last visit before the absence that opened it
};

}  // namespace larkmoor
