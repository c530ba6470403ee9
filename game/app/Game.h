#pragma once
#include "game/app/SubSystemManager.h"
#include "game/core/Manager.h"

namespace larkmoor {

// The root of the running game: brings up its subsystems, and takes them down again when it goes.
class Game : public Component {
 public:
  static bool IsInTinyGame();

  void Init();  // throws if the game can't begin, such as when the player's progress can't be read

  void OnStart() override { subSystems_.Start(); }
  void OnUpdate() override { subSystems_.Update(GameClock().Delta()); }
  void OnPause(bool paused) override;
  void OnFocus(bool focused) override;
  void OnLowMemory() override;
  void OnDestroy() override { subSystems_.Release(); }

 private:
  Routine ReportShowMain();

  SubSystemManager subSystems_;
  bool justStarted_ = true;
  RoutineHandle report_;
};

}  // namespace larkmoor
