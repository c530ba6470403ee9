#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"

namespace larkmoor {

// A computer opponent on a board; see Leaderboard.
struct StorageRankAIRuntime : StorageBase {
  SAVE_RECORD(StorageRankAIRuntime)
  FIELD(globalID, Saved<int32_t>);
  FIELD(configID, Saved<int32_t>);  // its row
  FIELD(myRank, Saved<int32_t>);    // unused
  FIELD(myScore, Saved<int32_t>);
  FIELD(myName, Saved<std::string>);
  FIELD(myPortrait, Saved<int32_t>);
  FIELD(completeRate, Saved<int32_t>);             // unused
  FIELD(completionInterval, Saved<int32_t>);       // unused
  FIELD(accumulateInterval, Saved<int64_t>);       // unused
  FIELD(lastTime, ServerMoment<int64_t>);          // of its last try
  FIELD(completionIntervalCount, Saved<int32_t>);  // tries
  FIELD(seed, Saved<int32_t>);                     // of its luck
};

struct StorageRankAI : StorageBase {
  SAVE_RECORD(StorageRankAI)
  FIELD(playerScore, Saved<int32_t>);                                      // unused
  FIELD(firstPlay, Saved<bool>);                                           // unused
  FIELD(runTimeAIList, StorageDictionary<int32_t, StorageRankAIRuntime>);  // by globalID
};

// A run of the star cup.
struct StorageRank : StorageBase {
  SAVE_RECORD(StorageRank)
  FIELD(activityID, Saved<int32_t>);        // unused
  FIELD(rankListBaseID, Saved<int32_t>);    // the stage; 0 before the first
  FIELD(startTime, ServerMoment<int64_t>);  // of the stage
  FIELD(haveReward, Saved<bool>);           // unused
  FIELD(getReward, Saved<bool>);            // the stage's result was seen
  FIELD(name, Saved<std::string>);          // now in StorageRankShare
  FIELD(lastPopBaseID, Saved<int32_t>);     // the stage then
  FIELD(lastPopTime, ServerMoment<int64_t>);
  FIELD(win1stCount, Saved<int32_t>);  // stages won
  FIELD(playerRank, Saved<int32_t>);   // now in StorageRankShare, like the next two
  FIELD(playerLastRank, Saved<int32_t>);
  FIELD(combowWinCount, Saved<int32_t>);
  FIELD(notFirstPlay, Saved<bool>);
  FIELD(playerStartScore, Saved<int32_t>);  // unused
  FIELD(playerScore, Saved<int32_t>);       // as shown
  FIELD(playerLastScore, Saved<int32_t>);   // as earned
  FIELD(remainTaskCount, Saved<int32_t>);   // at the start of the stage
  FIELD(rankListAIData, StorageRankAI);
};

// What the runs have in common.
struct StorageRankShare : StorageBase {
  SAVE_RECORD(StorageRankShare)
  FIELD(name, Saved<std::string>);
  FIELD(win1stCount, Saved<int32_t>);
  FIELD(playerRank, Saved<int32_t>);      // in this stage
  FIELD(playerLastRank, Saved<int32_t>);  // in the stage before
  FIELD(combowWinCount, Saved<int32_t>);  // stages won in a row, after the first
  FIELD(notFirstPlay, Saved<bool>);
  FIELD(getData, Saved<bool>);      // the star cup of older versions was taken over
  FIELD(cookGetData, Saved<bool>);  // the cooking event has announced its reward
};

}  // namespace larkmoor
