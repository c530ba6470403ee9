#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"
#include "game/sdk/storage/StorageRank.h"

namespace larkmoor {

struct StorageRankCooking : StorageBase {
  SAVE_RECORD(StorageRankCooking)
  FIELD(activityID, Saved<int32_t>);   // unused
  FIELD(haveReward, Saved<bool>);      // its end was reported
  FIELD(win1stCount, Saved<int32_t>);  // past runs won
  FIELD(playerRank, Saved<int32_t>);
  FIELD(playerLastRank, Saved<int32_t>);           // as last shown
  FIELD(playerLastActivityRank, Saved<int32_t>);   // in the run before
  FIELD(combowWinCount, Saved<int32_t>);           // past runs won in a row
  FIELD(playerLastScore, Saved<int32_t>);          // as last shown
  FIELD(playerLastActivityScore, Saved<int32_t>);  // in the run before
  FIELD(playerScore, Saved<int32_t>);
  FIELD(notFirstPlay, Saved<bool>);
  FIELD(runTimeAIList, StorageDictionary<int32_t, StorageRankAIRuntime>);  // by globalID
  FIELD(subActivityId, Saved<int32_t>);                                    // unused
  FIELD(completeTime, Saved<int64_t>);                                     // unused
  FIELD(getRewardRank, Saved<int32_t>);                                    // unused
  FIELD(getRewardPoints, Saved<int32_t>);  // how many rewards for points older versions had paid
};

// A run of the cooking event.
struct StorageMarchCooking2022 : StorageBase {
  SAVE_RECORD(StorageMarchCooking2022)
  FIELD(foodList, StorageDictionary<int32_t, int32_t>);  // how many, by material
  FIELD(playerScores, Saved<int32_t>);                   // unused
  FIELD(currentLevel, Saved<int32_t>);                   // from 0
  FIELD(rankData, StorageRankCooking);
  FIELD(lastAutoOpenTime, Saved<int64_t>);  // unused
  FIELD(foodBag, Saved<int32_t>);
  FIELD(canClaimRewards, StorageList<std::string>);  // unused
  FIELD(activityStartTime, ServerMoment<int64_t>);
  FIELD(mergeCount, Saved<int32_t>);         // merges go from here
  FIELD(mergeCountAfter, Saved<int32_t>);    // to here when the event counts them
  FIELD(mergeCountAfterUI, Saved<int32_t>);  // and here, towards a bag, when the window shows them
  FIELD(getFirstFoodBag, Saved<bool>);
};

// How a past run ended.
struct StorageCookingRank : StorageBase {
  SAVE_RECORD(StorageCookingRank)
  FIELD(id, Saved<int32_t>);              // its number
  FIELD(activityId, Saved<std::string>);  // the run's storage key
  FIELD(rank, Saved<int32_t>);
  FIELD(score, Saved<int32_t>);
};

}  // namespace larkmoor
