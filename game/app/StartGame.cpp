#include "game/app/StartGame.h"

#include "engine/app/App.h"
#include "game/app/Game.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/RijndaelManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {

void StartGame() {
  RijndaelManager::Instance();  // a game that can't read its players' progress must not begin
  auto root = SceneObject::Create("Game", &World::Current().Persistent());
  root->Add<Game>();
}

void StartGame(App& app) {
  StartGame();
  app.SetWindows(UIManager::Instance());
  // Widgets that name no sound of their own say "click".
  app.pointer.onSound.Add([](const std::string& name) {
    AudioManager::Instance().PlaySound(name == "click" ? "sfx_ui_Common_ClickButton" : name);
  });
}

}  // namespace larkmoor
