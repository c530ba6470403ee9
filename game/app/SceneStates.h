#pragma once
#include "game/flow/SceneFsm.h"

namespace larkmoor {

// Shows the login window, which goes on to the home by itself.
class SceneFsmLogin : public FsmState {
 public:
  void Enter(const OpenArgs& args) override;
  void Exit() override;
};

// Makes the next scene ready behind the loading screen. Its first argument is that scene; it gets all of them. The work
// is LoadingController's.
class SceneFsmLoading : public FsmState {
 public:
  void Enter(const OpenArgs& args) override;
  void Exit() override;

 private:
  RoutineHandle hiding_;
};

// Shows the player's room, and makes its hotel the one whose levels are played.
class SceneFsmHome : public FsmState {
 public:
  void Enter(const OpenArgs& args) override;
  void Exit() override;
};

// The following lie over the loaded home and consist of their windows. Where there is nothing to show, the player is
// back home by the time the cover opens.

// The world map. Its arguments are the world and the map to show; without them, those where the player is.
class SceneFsmChapter : public FsmState {
 public:
  void Enter(const OpenArgs& args) override;
  void Exit() override;

  // `showArrive`: the player has just come to this world. False if there is nothing to open.
  static bool OpenWorldMap(int worldId, int chooseMapId, bool showArrive);
};

class SceneFsmMergeGame : public FsmState {
 public:
  void Enter(const OpenArgs& args) override;
  void Exit() override;
};

}  // namespace larkmoor
