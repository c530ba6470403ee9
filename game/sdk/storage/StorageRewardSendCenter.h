#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

// A prize that the player has won. Nothing is left of it once it has been handed over.
struct StorageOwedPrize : StorageBase {
  SAVE_RECORD(StorageOwedPrize)
  FIELD(rewardIds, StorageList<int32_t>);
  FIELD(rewardCounts, StorageList<int32_t>);         // for each of them
  FIELD(exhibitionRewardIds, StorageList<int32_t>);  // the first that the player lacks comes, too
  FIELD(exhibitionRewardCounts, StorageList<int32_t>);
  FIELD(fleetingIds, StorageList<int32_t>);  // those of the rewards that are of no use after the event
};

// What an event owes the player: one prize, and others by their names. See OwedPrize. Its Clear() is that of the prize.
struct StorageRewardSendCenter : StorageOwedPrize {
  RECORD(StorageRewardSendCenter, StorageOwedPrize)
  FIELD(eventId, Saved<std::string>);
  FIELD(eventType, Saved<std::string>);
  FIELD(prizes, StorageDictionary<std::string, StorageOwedPrize>);  // all that this run has ever owed
  FIELD(biReasonParams, StorageList<std::string>);                  // for the reports
  FIELD(content, Saved<std::string>);                               // key of the text
  FIELD(contentParams, StorageList<std::string>);                   // for its places
  FIELD(dueTime, ServerMoment<int64_t>);
  FIELD(boxType, Saved<int32_t>);
  // Only older versions wrote these.
  FIELD(biReason, Saved<std::string>);
  FIELD(sendTime, Saved<std::string>);  // the due time as text
};

}  // namespace larkmoor
