#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

struct StorageActivityCustomItem : StorageBase {
  SAVE_RECORD(StorageActivityCustomItem)
  FIELD(id, Saved<int32_t>);  // of its row
  FIELD(activityType, Saved<std::string>);
  FIELD(activityId, Saved<std::string>);     // empty until the event is scheduled
  FIELD(userData, Saved<std::string>);       // the row's id, which makes the storage key
  FIELD(startTime, ServerMoment<uint64_t>);  // 0 until it opens
  FIELD(naturalEnd, Saved<bool>);            // only older versions wrote this and the next
  FIELD(naturalEndTime, ServerMoment<uint64_t>);
  FIELD(manualEnd, Saved<bool>);
  FIELD(manualEndTime, ServerMoment<uint64_t>);
};

// Events that the game opens by itself.
struct StorageActivityCustom : StorageBase {
  SAVE_RECORD(StorageActivityCustom)
  FIELD(status, Saved<int32_t>);  // 0 undecided, 1 new player, 2 no longer new
  FIELD(lastLoginTime, ServerMoment<uint64_t>);
  FIELD(loginTime, Saved<int32_t>);  // days with a login
  FIELD(customList, StorageList<StorageActivityCustomItem>);
};

}  // namespace larkmoor
