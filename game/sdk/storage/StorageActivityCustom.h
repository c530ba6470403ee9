#pragma once
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

struct StorageActivityCustomItem : StorageBase {
  SAVE_RECORD(StorageActivityCustomItem)
  FIELD(id, Saved<int32_t>);  // of its row
  FIELD(activityType, Saved<std::string>);
  FIELD(activityId, Saved<std::string>);  // empty until the event is scheduled
  FIELD(userData, Saved<std::string>);    // the row's id, which makes the storage key
  FIELD(startTime, Saved<uint64_t>);      // milliseconds, server time; 0 until it opens
  FIELD(naturalEnd, Saved<bool>);
  FIELD(naturalEndTime, Saved<uint64_t>);  // milliseconds, server time, when rewards end
  FIELD(manualEnd, Saved<bool>);
  FIELD(manualEndTime, Saved<uint64_t>);  // milliseconds, server time
};

// Events that the game opens by itself.
struct StorageActivityCustom : StorageBase {
  SAVE_RECORD(StorageActivityCustom)
  FIELD(status, Saved<int32_t>);          // 0 undecided, 1 new player, 2 no longer new
  FIELD(lastLoginTime, Saved<uint64_t>);  // milliseconds, server time
  FIELD(loginTime, Saved<int32_t>);       // days with a login
  FIELD(customList, StorageList<StorageActivityCustomItem>);
};

}  // namespace larkmoor
