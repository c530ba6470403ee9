#include "game/app/GameStates.h"

#include "game/home/rooms/StateInHome.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {
namespace {

StateLoading loading;
StateLogin login;
StateTinyGame tinyGame;

}  // namespace

StateLoading& StateLoading::Instance() { return loading; }
StateLogin& StateLogin::Instance() { return login; }
StateTinyGame& StateTinyGame::Instance() { return tinyGame; }

void StateLogin::Enter() {
  for (const char* window : {UINameConst::UIMainGroup, UINameConst::UICurrencyGroup, UINameConst::UIDecorationExpBar})
    UIManager::Instance().CloseWindow(window);
}

void StateTinyGame::Enter() {
  GameInput().SetMultiTouch(true);
  UIRoot::Instance().SwitchCanvasScaler(true);
}

void StateTinyGame::Exit() {
  GameInput().SetMultiTouch(false);
  UIRoot::Instance().SwitchCanvasScaler(false);
  AudioManager::Instance().StopAllSound();
}

REGISTER(DebugCfg, DebugTab::Common, "切换游戏状态", "change game state", "home/loading/login/tiny",
         [](DebugCall& call) {
           const std::map<std::string, FSMState*> states = {
               {"home", &StateInHome::Instance()}, {"loading", &loading}, {"login", &login}, {"tiny", &tinyGame}};
           const auto next = states.find(call.Text(1));
           if (next == states.end() || next->second == FSM::Instance().CurrentState())
             call.Refuse("name another state");
           FSM::Instance().ChangeState(*next->second, true);
           call.CloseMenu();
         });

}  // namespace larkmoor
