// The seasons on the home screen.
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/seasons/EasterActivitModel.h"
#include "game/events/seasons/SakuraActivityModel.h"
#include "game/events/seasons/SakuraHomeModel.h"
#include "game/flow/LoadingStep.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/HomeHooks.h"
#include "game/hotel/map/HotelMapModel.h"

namespace larkmoor {

REGISTER(HomeCheck, "WorldCheckModel.CheckEasterBattlePass",
         [] { return WorldCheckModel::ShownIf(EasterActivitModel::Instance().TryOpenLoginUI()); });
REGISTER(HomeCheck, "WorldCheckModel.CheckSakura",
         [] { return WorldCheckModel::ShownIf(SakuraActivityModel::Instance().TryOpenLoginUI()); });

REGISTER(LoadingStep, "the seasons", [] {
  BattlePassActivityModel::Instance().ClearCache();
  EasterActivitModel::Instance().Init();
  SakuraActivityModel::Instance().Init();
});
REGISTER(
    LoadingStep, "the seasons' rooms",
    [] {
      EasterActivitModel::Instance().TryDownloadRoomRes();
      SakuraActivityModel::Instance().TryDownloadRoomRes();
    },
    LoadingStep::EveryPass);
FILL_HOOK(HomeHooks::EnterRoomOfMap, [](ActivityMapType map) {
  return map == ActivityMapType::Sakura && SakuraHomeModel::Instance().EnterSakuraRoomNoEffect();
});

}  // namespace larkmoor
