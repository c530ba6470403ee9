#pragma once
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

// A reward that an event owes the player.
struct StorageRewardSendCenter : StorageBase {
  SAVE_RECORD(StorageRewardSendCenter)
  FIELD(eventId, Saved<std::string>);
  FIELD(eventType, Saved<std::string>);
  FIELD(rewardIds, StorageList<int32_t>);
  FIELD(rewardCounts, StorageList<int32_t>);  // for each of them
  FIELD(exhibitionRewardIds, StorageList<int32_t>);
  FIELD(exhibitionRewardCounts, StorageList<int32_t>);  // for each of them
  FIELD(biReason, Saved<std::string>);
  FIELD(biReasonParams, StorageList<std::string>);
  FIELD(content, Saved<std::string>);              // key of the text
  FIELD(contentParams, StorageList<std::string>);  // for its places
  FIELD(sendTime, Saved<std::string>);             // milliseconds, server time, as text: when it is due
  FIELD(boxType, Saved<int32_t>);
};

}  // namespace larkmoor
