#include "game/flow/DebugCmdExecute.h"

#include "engine/app/App.h"
#include "engine/platform/Preferences.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {

void DebugCmdExecute::QuitApp() { App::Current().Quit(); }

void DebugCmdExecute::ClearStorage() {
  Preferences::Shared().DeleteAll();
  StorageManager& storage = StorageManager::Instance();
  storage.Clear();
  storage.SetLocalVersion(0);
  storage.SetRemoteVersionACK(0);
  storage.SetRemoteVersionSYN(0);
  storage.SaveToLocal();
  EventManager::Trigger(ProfileReplacedEvent{.clear = true});
}

}  // namespace larkmoor
