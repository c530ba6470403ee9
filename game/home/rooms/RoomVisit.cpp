#include "game/home/rooms/RoomVisit.h"

#include "game/core/EventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/flow/LevelResVisiter.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomItemGraphic.h"
#include "game/home/rooms/RoomManager.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

Routine Cover(CutSceneCtrl::CutSceneType type, float stay) {
  const auto closed = std::make_shared<bool>(false);
  CutSceneCtrl::Instance().Play(
      type, [closed](CutSceneCtrl::Stage) { *closed = true; }, stay);
  co_await Until{[closed] { return *closed; }};
}

void PayWith(int currency, const ItemChangeReasonArgs& paidAs, MethodInjector& steps) {
  steps.ExAffordNodeTest.Inject(
      [currency](const ItemData& price) { return HotelItemModel::Instance().AffordItem(currency, price.count); });
  steps.ExBuyNodeCost.Inject([currency, paidAs](const ItemData& price) {
    static_cast<void>(HotelItemModel::Instance().CostItem(currency, price.count, paidAs));
  });
}

}  // namespace

REGISTER(HomeCheckPause, [] { return RoomVisit::Instance().IsAway(); });

void RoomVisit::OnWake() {
  EventDispatcher& events = EventDispatcher::Instance();
  const auto show = [this](bool shown) {
    return [this, shown] {
      if (EventRoomHud* hud = Hud()) hud->AnimShow(shown);
    };
  };
  events.AddEventListener(Events::OnDecorShowSelectPanel, this, show(false));
  events.AddEventListener(Events::OnDecorBackToMainUIState, this, show(true));
  events.AddEventListener(Events::OnHomeUIInitOver, this, [this] {
    const auto screen = UIDecorationMainController::I();
    if (!screen || !Hud() || !room_->currency) return;
    screen->SetCurrencyTrans(Hud()->GetCurrencyTransform());
    screen->SetCurrencyTypeForEffectFly(room_->currency);
  });
}

EventRoomHud* RoomVisit::Hud() const {
  return room_ ? dynamic_cast<EventRoomHud*>(UIManager::Instance().GetOpenedWindowByPath(room_->hud).Get()) : nullptr;
}

bool RoomVisit::Enter(EventRoom room, Callback<> then) {
  const Room* there = RoomManager::Instance().GetRoom(room.id);
  if (!there || there->IsToBeContinuedRoomLevel() || !LevelResVisiter::IsRoomResReady(room.id) || way_.Running())
    return false;
  WorldCheckModel::Instance().StopCheck();
  way_ = Start(GoThere(std::move(room), std::move(then)));
  return true;
}

Routine RoomVisit::GoThere(EventRoom room, Callback<> then) {
  if (room.cover) co_await Cover(*room.cover, room.coverStays);
  if (!SceneFsm::IsInHome()) {
    SceneFsm::Instance().ChangeScene(SceneType::Home);
    co_await Until{[] { return !SceneFsm::Instance().IsChanging(); }};
    if (!SceneFsm::IsInHome()) co_return;
  }
  RoomManager::Instance().EnterRoom(room.id, {this, [this, room] { MoveIn(room); }});
  co_await Until{[] { return !CutSceneCtrl::Instance().IsPlaying(); }};
  way_ = {};  // it may lead on
  if (RoomId() == room.id) then();
}

// All that is different begins here, and ends with End.
void RoomVisit::MoveIn(const EventRoom& room) {
  room_ = room;
  MethodInjector& steps = MethodInjector::I();
  if (room.currency) PayWith(room.currency, room.paidAs, steps);
  steps.ExBuyNodeLackRes.Inject([](const Callback<>&, int, const Callback<>&) {});
  steps.ExShouldAddExp.Inject([](RoomItem&) { return false; });
  steps.ExAddExp.Inject([](RoomItem&) {});
  steps.ExFlyExpForeplay.Inject([this](int) {
    if (Hud()) Hud()->AnimShow(true);
  });
  steps.ExFlyExpTarget.Inject([this] { return Hud() ? Hud()->GetBattlePassTransform() : nullptr; });
  steps.ExItemCompleteAni.Inject([] { return FurnitureMove::FirstConfirm; });
  steps.ExHideUIForCompleteShow.Inject([this] {
    if (Hud()) Hud()->AnimShow(false);
  });
  steps.ExOnRoomCompleteShowOver.Inject([this] {
    AudioManager::Instance().ResumeAllMusic();
    if (Hud()) Hud()->AnimShow(true);
  });
  if (room.adjust) room.adjust(steps);

  UIMainGroupController::PutAway();
  CurrencyUtils::Close();
  UIManager::Instance().OpenWindow(room.hud, UIWindowType::Fixed);
}

void RoomVisit::Leave(Callback<> then) {
  if (room_ && !way_.Running()) way_ = Start(GoHome(*room_, std::move(then)));
}

Routine RoomVisit::GoHome(EventRoom from, Callback<> then) {
  co_await Cover(from.cover.value_or(CutSceneCtrl::CutSceneType::Black), from.coverStays);
  RoomManager& rooms = RoomManager::Instance();
  rooms.EnterNormalRoomFromHomeState(rooms.GetCurrentStorageRoomId(), false, !then);
  co_await Until{[] { return !SceneFsm::Instance().IsChanging() && !CutSceneCtrl::Instance().IsPlaying(); }};
  way_ = {};
  if (SceneFsm::IsInHome() && !room_) then();
}

void RoomVisit::End() {
  if (!room_) return;
  const std::string hud = std::exchange(room_, std::nullopt)->hud;
  MethodInjector::I().Reset();
  UIManager::Instance().CloseWindow(hud);
}

}  // namespace larkmoor
