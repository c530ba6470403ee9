#pragma once
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

struct StorageSpeedAIRuntime : StorageBase {
  SAVE_RECORD(StorageSpeedAIRuntime)
  FIELD(aIRank, Saved<int32_t>);
  FIELD(aICompleteCount, Saved<int32_t>);         // levels done
  FIELD(aICompletionCount, Saved<int32_t>);       // tries
  FIELD(aICurentCompletionTime, Saved<int32_t>);  // seconds spent on its level
  FIELD(aIName, Saved<std::string>);
  FIELD(aIHeadID, Saved<int32_t>);
  FIELD(aIListBuffTime, StorageList<int32_t>);  // unused
  FIELD(aIKind, Saved<int32_t>);                // its row
};

struct StorageSpeedRaceActivity : StorageBase {
  SAVE_RECORD(StorageSpeedRaceActivity)
  FIELD(totalCompletcOunt, Saved<int32_t>);     // levels to finish
  FIELD(playerCompeleteCount, Saved<int32_t>);  // levels done
  FIELD(playerRank, Saved<int32_t>);
  FIELD(aIRuntimes, StorageDictionary<int32_t, StorageSpeedAIRuntime>);  // by opponent
  FIELD(finished, Saved<bool>);                                          // and the reward given, by an older version
  FIELD(popLoginUI, Saved<bool>);                                        // unused
  FIELD(started, Saved<bool>);                                           // unused
  FIELD(valid, Saved<bool>);                                             // unused
  FIELD(slowedBy, Saved<int32_t>);  // what the player did to slow the others: a bit for each Race::Boost
};

}  // namespace larkmoor
