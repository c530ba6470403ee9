// Daily gifts and the weekly card on the home screen.
#include "game/core/AppConst.h"
#include "game/events/daily/DailyBonusModel.h"
#include "game/events/daily/OnlineRewardsModel.h"
#include "game/events/daily/PayBackModel.h"
#include "game/events/daily/PrivilegeCardModel.h"
#include "game/flow/UnlockManager.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/hud/HudEntry.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

Routine CheckWeeklyCardPop() {
  if (!PrivilegeCardModel::Instance().ShouldAutoPopWeeklyCardView()) co_return;
  AppConst::tempBuyWeeklyCardType = "auto";
  const auto window = UIManager::Instance().OpenWindow("Merge/MergeAdsWeeklyCard");
  if (window) HotelSave().privilegeCard.weeklyCardPopTime = Utils::GetTimeStampSeconds();
  co_await WorldCheckModel::Show(window);
}

Routine CheckOnlineReward() {
  if (OnlineRewardsModel::Instance().HaveRewards())
    co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow("Merge/MergeFreeExpress"));
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckWeeklyCardPop", CheckWeeklyCardPop);
REGISTER(HomeCheck, "WorldCheckModel.CheckOnlineReward", CheckOnlineReward);
REGISTER(HomeCheck, "WorldCheckModel.CheckDay30",
         [] { return WorldCheckModel::ShownIf(DailyBonusModel::Instance().TryPopDailyBonus()); });
REGISTER(HomeCheck, "WorldCheckModel.PayBackCheck",
         [] { return WorldCheckModel::ShownIf(PayBackModel::Instance().TryShowPayBackPage()); });

REGISTER(OnHudOpen, [] { PrivilegeCardModel::Instance().UpdateExtraEnergy(); });
REGISTER(
    HudEntry, .name = "DailyBonus", .side = HudSide::Bottom, .order = 30, .icon = "icons/calendar",
    .label = "UI_hud_daily",
    .shown = [] { return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::DailyBonusUnlockLevel); },
    .redPoint = "menu.dailybonus", .window = "VexloUI/DailyBouns/HotelDailyBonus");

}  // namespace larkmoor
