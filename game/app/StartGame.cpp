#include "game/app/StartGame.h"

#include "engine/app/App.h"
#include "game/app/Game.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {

void StartGame() {
  App& app = App::Current();
  app.saveAsJson = [] { return StorageManager::Instance().ToJson(); };
  app.keepSave = [] { StorageManager::Instance().SaveToLocalAndWait(); };
  app.pointer.onSound.Add(&AudioManager::Instance(), [](const std::string& name) {
    if (!name.empty()) AudioManager::Instance().PlaySound(name == "click" ? "sfx_ui_Common_ClickButton" : name);
  });
  auto root = SceneObject::Create("Game", &World::Current().Persistent());
  root->Add<Game>();
}

}  // namespace larkmoor
