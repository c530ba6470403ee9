#pragma once
#include <deque>

#include "game/core/Manager.h"
#include "game/flow/HudEntry.h"

namespace larkmoor {

// Gives each AfterMergeStep its turn, beginning anew with every StartCheck. It ends when the player leaves the home.
class AfterMergeSequence : public Component {
 public:
  void OnWake() override;
  void OnDestroy() override { beginning_.Stop(); }

 private:
  Routine BeginAtStart();
  void StartCheck();
  Routine Begin();
  void OnNextCall();

  std::deque<AfterMergeStep> waiting_;
  RoutineHandle beginning_;
};

}  // namespace larkmoor
