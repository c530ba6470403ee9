#include "game/hotel/level/GameBIManager.h"

#include "game/config/HotelConfigManager.h"
#include "game/core/GameStaticMemberManager.h"
#include "game/hotel/level/GameHelper.h"

namespace larkmoor {

void GameBIManager::EnterLevel(int levelId, bool isRetry) {
  LevelInfo = {};
  LevelInfo.LevelId = levelId;
  LevelInfo.LevelConfigId = HotelConfigManager::Instance().GetLoopLevelId(levelId);
  LevelInfo.EnterMode = isRetry ? "retry" : "entry";
  GameStaticMemberManager::Instance().SecondChanceBoostTime = 0;
  GameStaticMemberManager::Instance().IsRetryUINow = false;
  GameHelper::Instance().AddLevelEnterTime(levelId, 1);
}

}  // namespace larkmoor
