#pragma once
#include "engine/types/Record.h"
#include "game/flow/SceneFsm.h"

namespace larkmoor {

// Makes the next scene ready, and everything else that the game needs by then, and goes there. It stands in the loading
// scene and moves the bar of the loading screen.
class LoadingController : public Component {
 public:
  RECORD(LoadingController)

  void OnStart() override;
  void OnUpdate() override;

 private:
  Routine Load();
  Routine AskForConsent();
  float PartOfBar() const { return next_ == SceneType::Login ? 0.75f : 0.25f; }
  void MoveBar();
  void ShowTip();

  SceneType next_ = SceneType::Non;
  OpenArgs args_;
  float done_ = 0, shown_ = 0;  // percent
  double tipShown_ = 0;
};

}  // namespace larkmoor
