#include "game/sdk/storage/SaveTree.h"

// Records that only lists and maps hold: a new one is entered here.
#include "game/sdk/storage/StorageActivityPiggyBank.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageLevelActivities.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/sdk/storage/StorageMarchCooking2022.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"
#include "game/sdk/storage/StorageSpeedRaceActivity.h"

namespace larkmoor {

SaveTree::SaveTree() = default;
SaveTree::~SaveTree() = default;

}  // namespace larkmoor

template struct engine::TypeInfo<larkmoor::SaveTree>;
