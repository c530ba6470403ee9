// Daily gifts and the weekly card on the home screen.
#include "game/core/AppConst.h"
#include "game/events/daily/DailyBonusModel.h"
#include "game/events/daily/OnlineRewardsModel.h"
#include "game/events/daily/PayBackModel.h"
#include "game/flow/HudEntry.h"
#include "game/flow/UnlockManager.h"
#include "game/flow/WorldCheckModel.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/weekly_card/PrivilegeCardModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

Routine CheckWeeklyCardPop() {
  if (!PrivilegeCardModel::Instance().ShouldAutoPopWeeklyCardView()) co_return;
  AppConst::tempBuyWeeklyCardType = "auto";
  const auto window = UIManager::Instance().OpenWindow(PrivilegeCardModel::Window);
  if (window) HotelSave().privilegeCard.weeklyCardPopTime = DeviceNow();
  co_await WorldCheckModel::Show(window);
}

Routine CheckOnlineReward() {
  if (OnlineRewardsModel::Instance().HaveRewards())
    co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow(OnlineRewardsModel::Window));
}

// Midnight is noticed here, so that the button never promises a parcel of yesterday.
bool HasParcels() {
  OnlineRewardsModel::Instance().UpdateTime();
  return OnlineRewardsModel::Instance().IsUnlock();
}

void OfferWeeklyCard() {
  AppConst::tempBuyWeeklyCardType = "icon";
  UIManager::Instance().OpenWindow(PrivilegeCardModel::Window);
}

}  // namespace

REGISTER(HomeCheck, "WorldCheckModel.CheckWeeklyCardPop", CheckWeeklyCardPop);
REGISTER(HomeCheck, "WorldCheckModel.CheckOnlineReward", CheckOnlineReward);
REGISTER(HomeCheck, "WorldCheckModel.CheckDay30",
         [] { return WorldCheckModel::ShownIf(DailyBonusModel::Instance().TryPopDailyBonus()); });
REGISTER(HomeCheck, "WorldCheckModel.PayBackCheck",
         [] { return WorldCheckModel::ShownIf(PayBackModel::Instance().TryShowPayBackPage()); });

REGISTER(
    HudEntry, .name = "DailyBonus", .side = HudSide::Menu, .order = 10, .icon = "icons/calendar",
    .label = "UI_hud_daily",
    .shown = [] { return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::DailyBonusUnlockLevel); },
    .badge = [] { return int(DailyBonusModel::Instance().CheckDailyBonus()); }, .window = DailyBonusModel::Window);
REGISTER(
    HudEntry, .name = "FreeExpress", .side = HudSide::Left, .icon = "icons/express_parcel", .label = "UI_hud_parcel",
    .shown = HasParcels, .secondsLeft = [] { return OnlineRewardsModel::Instance().SecondsLeft(); },
    .badge = [] { return int(OnlineRewardsModel::Instance().HaveRewards()); }, .window = OnlineRewardsModel::Window);
REGISTER(
    HudEntry, .name = "WeeklyCard", .side = HudSide::Menu, .order = 40, .icon = "store/weekly_card",
    .label = "UI_hud_weekly_card", .homeOnly = true,
    .shown = [] { return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::WeeklyCardUnlockLevel); },
    .secondsLeft = [] { return PrivilegeCardModel::Instance().WeeklyCardGetLeftTime(); }, .tap = OfferWeeklyCard);

}  // namespace larkmoor
