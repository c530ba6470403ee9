#include "game/flow/GamePauseManager.h"

#include "engine/core/World.h"
#include "game/core/Format.h"
#include "game/core/TimeText.h"

namespace larkmoor {

void GamePauseManager::OnApplicationPause(bool paused) {
  if (paused) {
    leftAt_ = CommonUtils::GetTimeStampSeconds();
    return;
  }
  Log::Info(Format("pause time : {0},  pause reason = {1}", CommonUtils::GetTimeStampSeconds() - leftAt_,
                   int(std::exchange(reasons_, 0))));
  for (const Callback<>& call : std::exchange(waiting_, {})) Guarded("after a pause", [&] { call(); });
}

}  // namespace larkmoor
