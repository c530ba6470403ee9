#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

struct StorageActivityWinStreak : StorageBase {
  SAVE_RECORD(StorageActivityWinStreak)
  FIELD(winLevelContinuousAmount, Saved<int32_t>);  // 0 while a level runs
  FIELD(winLevelRewardMax, Saved<int32_t>);         // the longest streak with its reward claimed
  FIELD(winLevelReward, Saved<int32_t>);            // the streak at the last claim; 0 while a level runs
  FIELD(prizesInGift, Saved<int32_t>);              // that were drawn for the one that waits; two may be alike
  FIELD(lastAutoOpenTime, ServerMoment<int64_t>);
  FIELD(valid, Saved<bool>);  // unused
};

struct StorageLevelRushActivityData : StorageBase {
  SAVE_RECORD(StorageLevelRushActivityData)
  FIELD(day, Saved<int32_t>);  // from 0
  FIELD(id, Saved<int32_t>);
  FIELD(getNum, Saved<int32_t>);
  FIELD(targetNum, Saved<int32_t>);
  FIELD(isGetReward, Saved<bool>);        // only older versions wrote it
  FIELD(endTime, ServerMoment<int64_t>);  // 0 until it starts
  FIELD(numIdx, Saved<int32_t>);          // of the next amount per level
};

struct StorageLevelRushActivity : StorageBase {
  SAVE_RECORD(StorageLevelRushActivity)
  FIELD(data, StorageList<StorageLevelRushActivityData>);  // a task for each day
  FIELD(isPassLevel, Saved<bool>);                         // a level was passed, so it has begun
  FIELD(lastDayIdx, Saved<int32_t>);
  FIELD(valid, Saved<bool>);  // unused
};

}  // namespace larkmoor
