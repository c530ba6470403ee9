#pragma once
#include "game/sdk/storage/SavedMoment.h"
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

struct StorageUserBehaviour : StorageBase {
  SAVE_RECORD(StorageUserBehaviour)
  FIELD(behaviourMap, StorageDictionary<int32_t, int32_t>);  // how often, by type
};

struct StorageGameProfile : StorageBase {
  SAVE_RECORD(StorageGameProfile)
  FIELD(nickName, Saved<std::string>);
  FIELD(portraitUnlock, Saved<bool>);
  FIELD(unlockIconMap, StorageDictionary<int32_t, bool>);  // by portrait id
  FIELD(curIconId, Saved<int32_t>);
  FIELD(behaviourData, StorageUserBehaviour);
};

struct StorageFashionItem : StorageBase {
  SAVE_RECORD(StorageFashionItem)
  FIELD(id, Saved<int32_t>);
  FIELD(timestamp, DeviceMoment<int64_t, seconds>);  // when it expires; -1 for never
  FIELD(isNew, Saved<bool>);
};

struct StorageFashion : StorageBase {
  SAVE_RECORD(StorageFashion)
  FIELD(avatar0, Saved<int32_t>);  // the waiter's outfit; 0 for none
  FIELD(avatar1, Saved<int32_t>);  // the receptionist's
  FIELD(fashions, StorageList<StorageFashionItem, Force::Local>);
};

}  // namespace larkmoor
