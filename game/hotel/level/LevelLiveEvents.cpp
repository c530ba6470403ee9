#include "game/hotel/level/LevelLiveEvents.h"

#include "game/config/ConfigSprite.h"
#include "game/config/MapTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/frame/ActivityModel.h"
#include "game/events/seasons/EasterActivitModel.h"
#include "game/events/seasons/SakuraActivityModel.h"
#include "game/events/streaks/LevelRushActivityModel.h"
#include "game/events/streaks/WinStreakActivityModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelKeepWinModel.h"
#include "game/hotel/level/LevelState.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {

void LevelLiveEvents::OnStart(LevelState& level) {
  const int levelId = level.HotelLevelConfig->LevelId;
  WinStreakActivityModel& streak = WinStreakActivityModel::Instance();
  streak.OnLevelStart(levelId);
  level.GoldOrderCount = level.RemainGoldOrder =
      streak.GetGoldenOrderCount() + HotelKeepWinModel::GoldOrderCount(levelId);

  if (const auto& easter = EasterActivitModel::Instance(); easter.IsActivityOpened())
    level.RemainEasterEggOrder = easter.GetLevelEggCnt(levelId);
  if (const auto& sakura = SakuraActivityModel::Instance(); sakura.IsActivityOpened())
    level.RemainSakuraOrder = sakura.GetLevelCoinCnt(levelId);
  if (const auto& rush = LevelRushActivityModel::Instance(); rush.IsDoing() && rush.GetCurTask()) {
    level.LevelRushOrderCount = level.RemainLevelRushOrder = rush.GetCurTask()->AddNum();
    level.LevelRushSprite = rush.GetCurTask()->FoodIconSprite();
  }
}

void LevelLiveEvents::OnEnd(const LevelState& level, bool won) {
  if (!won) {
    HotelKeepWinModel::EndKeepWin();
    return WinStreakActivityModel::Instance().OnLevelFail();
  }
  WinStreakActivityModel::Instance().OnLevelSuccess();
  if (const int collected = level.EasterEggCount + level.SakuraCoinCount; collected > 0) {
    HotelItemModel::Instance().AddItem(BattlePassActivityModel::Instance().CurrencyTypeId(), collected,
                                       BiEventBellcrest::ItemChangeReason::PassLevel);
  }
  if (auto& rush = LevelRushActivityModel::Instance(); rush.IsDoing() && level.FinishedLevelRushOrder > 0)
    rush.AddTargetNum(level.FinishedLevelRushOrder);
}

void LevelLiveEvents::OnQuit() {
  WinStreakActivityModel::Instance().OnLevelEnd();
  Activity::Model::Instance().RequestActivityInfosFromServer();
  Activity::Model::Instance().TryPullActivityRes();
  EasterActivitModel::Instance().TryDownloadRoomRes();
  SakuraActivityModel::Instance().TryDownloadRoomRes();
  EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
}

int LevelLiveEvents::SakuraCoinsPerOrder() {
  return ClientMgr::Instance().CurActivityMapType() == ActivityMapType::Sakura
             ? BattlePassActivityModel::ActivityCoinMul
             : 1;
}

SpritePtr LevelLiveEvents::SakuraCoinSprite() { return ConfigSprite("cherry_blossom"); }

SpritePtr LevelLiveEvents::EasterEggSprite() { return ConfigSprite("egg_nest"); }

}  // namespace larkmoor
