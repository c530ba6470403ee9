// The seasons on the home screen.
#include "game/events/seasons/EasterActivitModel.h"
#include "game/events/seasons/SakuraActivityModel.h"
#include "game/flow/WorldCheckModel.h"

namespace larkmoor {

REGISTER(HomeCheck, "WorldCheckModel.CheckEasterBattlePass",
         [] { return WorldCheckModel::ShownIf(EasterActivitModel::Instance().TryOpenLoginUI()); });
REGISTER(HomeCheck, "WorldCheckModel.CheckSakura",
         [] { return WorldCheckModel::ShownIf(SakuraActivityModel::Instance().TryOpenLoginUI()); });

}  // namespace larkmoor
