// In a season, guests carry its currency, which a level pays when it is won.
#include "game/config/ConfigSprite.h"
#include "game/config/MapTables.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/seasons/EasterActivitModel.h"
#include "game/events/seasons/SakuraActivityModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/level/LevelState.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

EasterActivitModel& Easter() { return EasterActivitModel::Instance(); }
SakuraActivityModel& Sakura() { return SakuraActivityModel::Instance(); }

void Begin(LevelState& level) {
  const int levelId = level.HotelLevelConfig->LevelId;
  if (Easter().IsActivityOpened()) level.RemainEasterEggOrder = Easter().GetLevelEggCnt(levelId);
  if (Sakura().IsActivityOpened()) level.RemainSakuraOrder = Sakura().GetLevelCoinCnt(levelId);
  level.EasterEggSprite = ConfigSprite("egg_nest");
  level.SakuraCoinSprite = ConfigSprite("cherry_blossom");
  if (ClientMgr::Instance().CurActivityMapType() == ActivityMapType::Sakura)
    level.SakuraCoinsPerOrder = BattlePassActivityModel::ActivityCoinMul;
}

void End(const LevelState& level, bool won) {
  const int collected = level.EasterEggCount + level.SakuraCoinCount;
  if (won && collected > 0) {
    HotelItemModel::Instance().AddItem(BattlePassActivityModel::Instance().CurrencyTypeId(), collected,
                                       BiEventBellcrest::ItemChangeReason::PassLevel);
  }
}

void FetchRooms() {
  Easter().TryDownloadRoomRes();
  Sakura().TryDownloadRoomRes();
}

}  // namespace

REGISTER(
    LevelEvent, .order = 20, .onStart = Begin, .onEnd = End, .onQuit = FetchRooms,
    .warning = [](const LevelState& level, int levelId) {
      const int eggs = level.EasterEggCount;
      return Easter().NeedWarning(levelId, eggs) ? LevelWarning{"EventEaster/BattlePassWarning", eggs} : LevelWarning();
    });
REGISTER(
    LevelEvent, .order = 30, .warning = [](const LevelState& level, int levelId) {
      const int coins = level.SakuraCoinCount;
      return Sakura().NeedWarning(levelId, coins) ? LevelWarning{"EventSakura/BattlePassWarning", coins}
                                                  : LevelWarning();
    });

}  // namespace larkmoor
