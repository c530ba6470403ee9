#pragma once
#include "game/app/SubSystemManager.h"
#include "game/core/Manager.h"

namespace larkmoor {

// The root of the running game: brings up its subsystems, and takes them down again when it goes.
class Game : public Component {
 public:
  static bool IsInHome();
  static bool IsInMap();  // the world map

  void OnWake() override;
  void OnStart() override { subSystems_.Start(); }
  void OnUpdate() override { subSystems_.Update(GameClock().Delta()); }
  void OnPause(bool paused) override;
  void OnLowMemory() override;
  void OnDestroy() override { subSystems_.Release(); }

 private:
  SubSystemManager subSystems_;
};

}  // namespace larkmoor
