// The welcome on the home screen, in the shop and in the debug menu.
#include "game/config/ItemTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/returning/RecallModel.h"
#include "game/flow/HudEntry.h"
#include "game/flow/WorldCheckModel.h"
#include "game/sdk/account/PlayerPropertiesManager.h"
#include "game/sdk/network/APIManager.h"
#include "game/shop/offers/Offers.h"
#include "game/shop/store/ProductKind.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

using Status = RecallModel::TaskStatus;

RecallModel& Welcome() { return RecallModel::Instance(); }
int64_t SecondsLeft() { return Welcome().GetEventLeftTime() / 1000; }
bool IsPrizeDue() { return Welcome().TaskGetStatus(Welcome().GetDay()) == Status::Reach; }

Routine ShowTask() {
  const auto window = UIManager::Instance().OpenWindow(RecallWindows::Task);
  if (window) Welcome().AutoPopTask();
  co_await WorldCheckModel::Show(window);
}

// The first homecoming waits a moment for the server, which knows how long the player was away.
Routine CheckRecallLogin() {
  constexpr double Patience = 2;
  const double start = GameClock().RealTime();
  const PlayerPropertiesManager& player = PlayerPropertiesManager::Instance();
  while (Welcome().MayOpen() && APIManager::Instance().HasNetwork() && !player.IsInitialized() &&
         GameClock().RealTime() < start + Patience)
    co_await NextFrame{};
  Welcome().TryOpen();  // its own next look may be a second away
  if (!Welcome().LoginCanGetReward()) co_return;
  co_await WorldCheckModel::Show(UIManager::Instance().OpenWindow(RecallWindows::Login));
  if (Welcome().CheckAutoPopTask()) co_await ShowTask();
}

Routine CheckRecallTask() {
  if (Welcome().CheckAutoPopTask()) co_await ShowTask();
}

Routine CheckRecallPrize() {
  if (IsPrizeDue()) co_await ShowTask();
}

void OnTap() {
  UIManager::Instance().OpenWindow(Welcome().LoginCanGetReward() ? RecallWindows::Login : RecallWindows::Task);
}

void Answer(DebugCall& call, const std::string& refusal) {
  if (!refusal.empty()) call.Refuse(refusal);
  EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
  WorldCheckModel::Instance().RestartCheck();
  call.CloseMenu();
}

}  // namespace

REGISTER(
    HudEntry, .name = "RecallTask", .type = ButtonType::RecallTask, .icon = "returning/icon",
    .label = "UI_event_recall_title", .homeOnly = true, .shown = [] { return Welcome().IsEventOpen(); },
    .secondsLeft = SecondsLeft, .badge = [] { return int(IsPrizeDue() || Welcome().LoginCanGetReward()); },
    .tap = OnTap,
    .refresh =
        [](SceneObject&) {
          static bool told = false;
          if (!std::exchange(told, true)) Welcome().Report(CommonOpsEventAction::ShowEntry);
        });
REGISTER(
    HudEntry, .name = "RecallBundle", .side = HudSide::Right, .type = ButtonType::RecallBundle,
    .icon = "returning/bundle", .label = "UI_event_recall_bundle", .shown = [] { return Welcome().BundleCanBuy(); },
    .secondsLeft = SecondsLeft, .window = RecallWindows::Bundle, .look = Offers::HudLook);
REGISTER(HomeCheck, "WorldCheckModel.CheckRecallLogin", CheckRecallLogin);
REGISTER(HomeCheck, "WorldCheckModel.CheckRecallTask", CheckRecallTask);
REGISTER(HomeCheck, "WorldCheckModel.CheckRecallPrize", CheckRecallPrize);

REGISTER(
    ProductKind, .type = eProductType::Recall,
    .bind =
        [](const HotelShopConfig& row, ShopOrder& order) {
          const auto bundle = Welcome().GetBundleConfig();
          if (!bundle || bundle->ShopItemId != row.Id || !Welcome().BundleCanBuy()) return false;
          order.SetGoods(ItemData::Zip(bundle->ItemId, bundle->ItemCount));
          order.note = Welcome().Cycle();
          return true;
        },
    .grant = [](const ShopOrder& order) { return Welcome().OnPurchase(order.shopId, order.note), true; });

REGISTER(DebugCfg, DebugTab::Recall, "重开活动", "begin welcome", "",
         [](DebugCall& call) { Answer(call, Welcome().Debug_ReOpen()); });
REGISTER(DebugCfg, DebugTab::Recall, "关闭活动", "end welcome", "",
         [](DebugCall& call) { Answer(call, Welcome().Debug_Close()); });
REGISTER(DebugCfg, DebugTab::Recall, "完成任务", "finish welcome task", "",
         [](DebugCall& call) { Answer(call, Welcome().Debug_TaskComplete()); });
REGISTER(DebugCfg, DebugTab::Recall, "时间偏移(day)", "shift welcome", "days", [](DebugCall& call) {
  Welcome().DebugSetDayOffset(call.Int(1));
  Answer(call, {});
});

}  // namespace larkmoor
