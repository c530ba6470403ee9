#include "game/flow/DebugCmdExecute.h"

#include "engine/app/App.h"
#include "game/sdk/account/ProfileSync.h"

namespace larkmoor {

void DebugCmdExecute::QuitApp() { App::Current().Quit(); }

void DebugCmdExecute::ClearStorage() { ProfileSync::Instance().ClearAll(); }

}  // namespace larkmoor
