#include "game/home/rooms/StateInHome.h"

#include "game/flow/PreloadSubSystem.h"
#include "game/home/rooms/RoomManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {

StateInHome& StateInHome::Instance() {
  static StateInHome state;
  return state;
}

void StateInHome::Enter() {
  UIManager::Instance().OpenWindow(UINameConst::UIDecorationMain, UIWindowType::Fixed, {}, UIWindowLayer::Normal0);
  PreloadSubSystem::SetExceptTag(0);
}

void StateInHome::Exit() {
  RoomManager::Instance().ExitRoom();
  UIManager::Instance().CloseWindow(UINameConst::UIDecorationExpBar);
}

}  // namespace larkmoor
