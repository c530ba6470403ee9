#include "game/core/EventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/WalletEvents.h"
#include "game/home/decorating/BubbleNotes.h"
#include "game/home/decorating/UIDecorationExpBarController.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/decorating/UIItemGroup.h"
#include "game/home/decorating/UINodePurcharsePanel.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/JumpToRoomId.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomGraphic.h"
#include "game/home/rooms/RoomManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

Room& ShownRoom(const DebugCall& call) {
  Room* room = RoomManager::Instance().CurrentInRoom();
  if (!room || !UIDecorationMainController::I()) call.Refuse("no room is shown");
  return *room;
}

void ShowAnew(Room& room, DebugCall& call) {
  for (RoomNode& node : room.Nodes()) node.ResetDefault();
  room.Graphic()->ShowDirtyStuffRoot(room.NeedClean());
  room.RefreshLife();
  UIDecorationMainController::I()->BackToMainUIState();
  call.CloseMenu();
}

}  // namespace

REGISTER(DebugCfg, DebugTab::Home, "进入room", "enter room", "room", [](DebugCall& call) {
  RoomManager& rooms = RoomManager::Instance();
  const int room = call.Int(1);
  if (!rooms.GetRoom(room)) call.Refuse("there is no such room");
  if (RoomManager::IsEventRoom(room)) {
    rooms.EnterSpecialRoomFromHomeState(room);
  } else {
    for (int id = 1; id <= room; ++id) rooms.UnLockRoom(id);
    rooms.EnterNormalRoomFromHomeState(room);
  }
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Home, "完成清理任务", "earn cleaning", "", [](DebugCall& call) {
  Room& room = ShownRoom(call);
  TaskManager::Instance().DebugToCompleteOneTask(TaskManager::Instance().GetFirstNodeTaskId(), room.Id());
  ShowAnew(room, call);
});

REGISTER(DebugCfg, DebugTab::Home, "任务解锁挂点", "earn place", "node", [](DebugCall& call) {
  if (!RoomManager::Instance().GetNode(call.Int(1))) call.Refuse("there is no such place");
  RoomManager::Instance().TaskOnLockRoomNode(call.Int(1));
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Home, "预览房间", "preview room", "", [](DebugCall& call) {
  ShownRoom(call);
  const auto screen = UIDecorationMainController::I();
  screen->Status() == DecoStatus::Preview ? screen->ExitPreviewMode() : screen->EnterPreviewMode();
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Home, "购买所有家具", "furnish room", "choice, places", [](DebugCall& call) {
  const size_t choice = size_t(call.Int(1, 1) - 1);
  Room& room = ShownRoom(call);
  const int all = int(room.Nodes().size()), places = std::min(call.Int(2, all), all);
  Decorating::Clean(room);
  for (int i = 0; i < places; ++i) {
    RoomNode& node = room.Nodes()[i];
    Decorating::EarnNode(node);
    if (!node.Items().empty())
      Decorating::TakeItem(node.Items()[choice % node.Items().size()], Decorating::Payment::Nothing);
  }
  ShowAnew(room, call);
  RoomManager::Instance().RoomCompleteTest();
});

REGISTER(DebugCfg, DebugTab::Home, "下次进入的房间", "jump to room", "room", [](DebugCall& call) {
  const Room* room = RoomManager::Instance().GetRoom(call.Int(1));
  if (!room || room->IsToBeContinuedRoomLevel()) call.Refuse("there is no such room");
  SetJumpToRoomId(room->Id());
  call.Show("the home will show it next");
});

REGISTER(DebugCfg, DebugTab::Home, "装修界面风格", "decoration style", "0 to 5", [](DebugCall& call) {
  if (call.Int(1) < 0 || call.Int(1) > int(ActivityStatus::RoomDecoration)) call.Refuse("there is no such style");
  MethodInjector::I().CurActivityStatus = ActivityStatus(call.Int(1));
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Home, "装修提示开关", "decoration tip", "", [](DebugCall& call) {
  Room& room = ShownRoom(call);
  DecorationTip::ShouldShowDecoTip = !DecorationTip::ShouldShowDecoTip;
  ShowAnew(room, call);
});

REGISTER(DebugCfg, DebugTab::Home, "家具引导箭头", "point at choices", "", [](DebugCall& call) {
  ShownRoom(call);
  UIDecorationMainController::I()->SelectPanel()->ShowGuide = true;
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Home, "挂点购买面板", "offer place", "node", [](DebugCall& call) {
  RoomNode* node = ShownRoom(call).GetNode(call.Int(1));
  if (!node) call.Refuse("this room has no such place");
  const auto screen = UIDecorationMainController::I();
  UINodePurcharsePanel::Show(*screen->Find("Root/ScreenOrigin"), *node,
                             {screen.Get(), [screen, node] { screen->ClickToBuyNode(*node); }});
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Home, "声望条", "experience bar", "1 opens its chest", [](DebugCall& call) {
  const bool opens = call.Int(1, 0) == 1;
  const auto bar = UIDecorationExpBarController::PopUp();
  if (bar && opens) bar->PlayChestOpenAnimation();
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Home, "展示RoomComplete", "celebrate room", "", [](DebugCall& call) {
  Room& room = ShownRoom(call);
  if (!room.Data().IsRoomComplete()) call.Refuse("it isn't furnished yet");
  room.Data().GetStorageRoom().alreadyComplete = false;
  RoomManager::Instance().RoomCompleteTest();
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Home, "房间拍照截图", "photograph room", "", [](DebugCall& call) {
  ShownRoom(call);
  RoomManager::Instance().CaptureRoom([](bool) { Log::Info("On Capture show !"); });
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Home, "获取全屏樱花特效", "give blossom effect", "", [](DebugCall& call) {
  constexpr int Blossoms = 1012;
  EventDispatcher::DispatchEvent(Events::OnRewardDecoEffect, Blossoms);
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Home, "解锁特殊RoomItem", "give furniture", "furniture", [](DebugCall& call) {
  if (!DataVisiter::Instance().GetItemConfig(call.Int(1))) call.Refuse("there is no such furniture");
  EventDispatcher::DispatchEvent(Events::OnRewardRoomItem, call.Int(1));
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Home, "检查挂点数量", "can next room open", "", [](DebugCall& call) {
  Room& room = ShownRoom(call);
  const Room* next = RoomManager::Instance().GetRoom(room.Id() + 1);
  if (!next) call.Refuse("no room follows");
  call.Show(std::ssize(room.Data().GetAllNode()) >= next->Config().UnlockNodeCount ? "TRUE" : "FALSE");
});

}  // namespace larkmoor
