#include "game/flow/FSM.h"

#include "game/ui/UITransitionController.h"

namespace larkmoor {

void FSM::ChangeState(FSMState& next, bool changeWithAnim, Callback<> onChangeSuccess) {
  if (&next == current_) return Log::Error("the same as current state!");
  if (changeWithAnim) UITransitionController::Show();
  Start(Change(&next, changeWithAnim ? 2.5 : 0.1, changeWithAnim ? 0.5 : 0.1, std::move(onChangeSuccess)));
}

Routine FSM::Change(FSMState* next, double before, double after, Callback<> then) {
  co_await Seconds{before};
  if (current_) current_->Exit();
  current_ = next;
  current_->Enter();
  co_await Seconds{after};
  then();
}

void FSM::OnUpdate() {
  if (current_) current_->Update(GameClock().Delta());
}

}  // namespace larkmoor
