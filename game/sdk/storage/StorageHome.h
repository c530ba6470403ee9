#pragma once
#include "game/sdk/storage/StorageDictionary.h"
#include "game/sdk/storage/StorageList.h"

namespace larkmoor {

// A piece of furniture that fits a node.
struct StorageItem : StorageBase {
  SAVE_RECORD(StorageItem)
  FIELD(id, Saved<std::string>);
  FIELD(status, Saved<int32_t, Force::Local>);  // -1 locked, 0 not bought, 1 pending, 2 received, 3 new
  FIELD(locked, Saved<bool, Force::Local>);
  FIELD(newStatus, Saved<bool, Force::Local>);
  FIELD(pendingTime, Saved<uint64_t, Force::Local>);
  FIELD(isGetAwards, Saved<bool>);  // the gallery's
};

// A spot for furniture.
struct StorageNode : StorageBase {
  SAVE_RECORD(StorageNode)
  FIELD(id, Saved<int64_t>);
  FIELD(status, Saved<int32_t, Force::Local>);  // 0 locked, 1 unlocked, 2 owned, 3 an item bought, 4 all bought
  FIELD(selectedItemId, Saved<std::string, Force::Local>);  // empty if none is installed
  FIELD(items, StorageList<StorageItem, Force::Local>);
  FIELD(purchasedOrder, Saved<int32_t, Force::Local>);  // how many nodes of the room were bought before
  FIELD(earnedExp, Saved<int32_t, Force::Local>);
};

struct StorageRoom : StorageBase {
  SAVE_RECORD(StorageRoom)
  FIELD(id, Saved<int32_t>);
  FIELD(unlocked, Saved<bool, Force::Local>);
  FIELD(level, Saved<int32_t, Force::Local>);                           // unused
  FIELD(xp, Saved<int32_t, Force::Local>);                              // unused
  FIELD(allInstalled, Saved<bool>);                                     // unused
  FIELD(nodes, StorageDictionary<int64_t, StorageNode, Force::Local>);  // by id
  FIELD(alreadyClean, Saved<bool, Force::Local>);
  FIELD(enterTime, Saved<uint32_t>);  // how often it was entered since it is complete, and 1 before
  FIELD(alreadyUnlockDialogue, Saved<bool>);
  FIELD(purchasedNodeCount, Saved<int32_t>);
  FIELD(alreadyShare, Saved<bool, Force::Local>);
  FIELD(alreadyComplete, Saved<bool>);
};

struct StorageHome : StorageBase {
  SAVE_RECORD(StorageHome)
  FIELD(currentChapter, Saved<int32_t>);  // a world's id
  FIELD(currentRoom, Saved<int32_t>);
  FIELD(awaitedRoom, Saved<int32_t>);  // the player's own, while its pictures are missing; else 0
  FIELD(currentMaxUnlockRoom, Saved<int32_t, Force::Local>);
  FIELD(rooms, StorageDictionary<int32_t, StorageRoom>);  // by id
  FIELD(currentDayTaskId, Saved<int32_t, Force::Local>);  // unused
  FIELD(fsCurrentChapter, Saved<int32_t, Force::Local>);  // unused
  FIELD(fsCurrentRoom, Saved<int32_t, Force::Local>);     // unused
  FIELD(fsOwnedRooms, Saved<std::string, Force::Local>);  // unused
  FIELD(activityRooms, StorageList<int32_t>);             // unused
  FIELD(unlockNodeCount, Saved<int32_t>);                 // in all rooms
};

}  // namespace larkmoor
