
#include "game/core/EventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/WalletEvents.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomGraphic.h"
#include "game/home/rooms/RoomManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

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
  if (!rooms.GetRoom(call.Int(1))) call.Refuse("there is no such room");
  for (int id = 1; id <= call.Int(1); ++id) rooms.UnLockRoom(id);
  rooms.EnterNormalRoomFromHomeState(call.Int(1));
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

REGISTER(DebugCfg, DebugTab::Home, "购买所有家具", "furnish room", "choice, places to leave", [](DebugCall& call) {
  const size_t choice = size_t(call.Int(1, 1) - 1), left = size_t(call.Int(2, 0));
  Room& room = ShownRoom(call);
  Decorating::Clean(room);
  for (size_t i = 0; i + left < room.Nodes().size(); ++i) {
    RoomNode& node = room.Nodes()[i];
    Decorating::EarnNode(node);
    if (!node.Items().empty())
      Decorating::TakeItem(node.Items()[choice % node.Items().size()], Decorating::Payment::Nothing);
  }
  ShowAnew(room, call);
  RoomManager::Instance().RoomCompleteTest();
});

REGISTER(DebugCfg, DebugTab::Home, "展示RoomComplete", "announce finished room", "", [](DebugCall& call) {
  EventDispatcher::DispatchEvent(Events::OnCompleteRoom, ShownRoom(call).Id());
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Home, "房间拍照截图", "photograph room", "", [](DebugCall& call) {
  ShownRoom(call);
  if (WindowClass::Find(UINameConst::UIRoomCaptureController)) {
    RoomManager::Instance().CaptureRoom([](bool) { Log::Info("On Capture show !"); });
  } else {
    UIManager::Instance().OpenWindow(UINameConst::UIFinishedRoomSaveShare);
  }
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
