#pragma once
#include "game/app/SceneFsm.h"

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

class SceneFsmHome : public FsmState {
 public:
  void Enter(const OpenArgs& args) override;
};

}  // namespace larkmoor
