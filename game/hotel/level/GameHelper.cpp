#include "game/hotel/level/GameHelper.h"

#include "game/config/HotelConfigManager.h"
#include "game/core/HotelConst.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/rewards/RewardHooks.h"
#include "game/sdk/storage/StorageMap.h"

namespace larkmoor {
namespace {

using Counts = StorageDictionary<int32_t, int32_t>;

int Count(int levelId, Counts StorageMap::*counts) {
  const auto map = HotelMapModel::Instance().FindStorageByMapID(CommonUtils::GetMapIdByLevelId(levelId));
  return map ? ((*map).*counts).Get(levelId) : 0;
}

void Add(int levelId, int count, Counts StorageMap::*counts) {
  const auto map = HotelMapModel::Instance().GetStorageByMapID(CommonUtils::GetMapIdByLevelId(levelId));
  if (map) ((*map).*counts).Set(levelId, ((*map).*counts).Get(levelId) + count);
}

}  // namespace

int GameHelper::GetLevelEnterTime(int levelId) const { return Count(levelId, &StorageMap::enterLevelCnt); }
void GameHelper::AddLevelEnterTime(int levelId, int count) { Add(levelId, count, &StorageMap::enterLevelCnt); }
int GameHelper::GetLevelFailureCount(int levelId) const { return Count(levelId, &StorageMap::levelFailureCount); }
void GameHelper::AddLevelFailureCount(int levelId, int count) { Add(levelId, count, &StorageMap::levelFailureCount); }

FILL_HOOK(RewardHooks::CurrentLevel, [] { return ClientMgr::Instance().CurLevelId; });
FILL_HOOK(HotelConfigManager::LossesOf,
          [](int levelId) { return GameHelper::Instance().GetLevelFailureCount(levelId); });

}  // namespace larkmoor
