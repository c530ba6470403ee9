/*
 * Runs coroutines in pieces, spread over frames. Start takes the first step at once; a co_await
 * notes on the RunningRoutine what it waits for and suspends, and RunReady steps those whose wait
 * is over. Nested routines share the RunningRoutine of the outermost one, with next_ naming the
 * frame to resume. Stop only marks a routine that is being stepped, and Step ends it once it has
 * suspended.
 */
#include "engine/core/Routine.h"

#include "engine/core/Clock.h"
#include "engine/core/Component.h"
#include "engine/core/World.h"

namespace engine {

// The ended frame stays suspended here, so done() and its failure can still be read. A caller goes
// on at once, within the same step; without one, the noop coroutine lets resume() return to Step.
std::coroutine_handle<> Routine::promise_type::Finish::await_suspend(
    std::coroutine_handle<promise_type> frame) noexcept {
  auto caller = frame.promise().caller;
  if (!caller) return std::noop_coroutine();
  frame.promise().running->next_ = caller;
  return caller;
}

std::coroutine_handle<> Routine::promise_type::Nested::await_suspend(std::coroutine_handle<promise_type> caller) {
  auto& promise = routine.frame_.promise();
  promise.running = caller.promise().running;
  promise.caller = caller;
  promise.running->next_ = routine.frame_;
  return routine.frame_;
}

std::suspend_always Routine::promise_type::await_transform(Frames wait) {
  running->wait_ = RunningRoutine::Wait::Frames;
  // Frames{0} asked for in frame 7 is due in frame 8, just like Frames{1}.
  running->frame_ = GameClock().Frame() + std::max(wait.count, 1);
  return {};
}

std::suspend_always Routine::promise_type::await_transform(EndOfFrame) {
  running->wait_ = RunningRoutine::Wait::EndOfFrame;
  return {};
}

std::suspend_always Routine::promise_type::await_transform(Seconds wait) {
  running->wait_ = RunningRoutine::Wait::GameTime;
  running->time_ = GameClock().Time() + wait.duration;
  return {};
}

std::suspend_always Routine::promise_type::await_transform(RealSeconds wait) {
  running->wait_ = RunningRoutine::Wait::RealTime;
  running->time_ = GameClock().RealTime() + wait.duration;
  return {};
}

std::suspend_always Routine::promise_type::await_transform(Until wait) {
  running->wait_ = RunningRoutine::Wait::Condition;
  running->condition_ = std::move(wait.condition);
  return {};
}

// next_ reads the routine_ just moved in, which needs routine_ to be declared before it.
RunningRoutine::RunningRoutine(Routine routine, Component* host)
    : routine_(std::move(routine)), next_(routine_.frame_), hosted_(host), host_(host) {
  routine_.frame_.promise().running = this;
}

bool RunningRoutine::Ready(const Clock& clock) const {
  switch (wait_) {
    case Wait::Frames:
      return clock.Frame() >= frame_;
    case Wait::GameTime:
      return clock.Time() >= time_;
    case Wait::RealTime:
      return clock.RealTime() >= time_;
    case Wait::Condition:
      return condition_();
    default:
      return true;
  }
}

void RunningRoutine::Step() {
  running_ = true;
  next_.resume();
  running_ = false;
  if (!stopped_ && !routine_.frame_.done()) return;
  // A nested routine's failure is rethrown in its caller, so only one that left the outermost
  // frame is found here.
  if (auto failure = routine_.frame_.promise().failure; failure && !stopped_) {
    Guarded(hosted_ && host_ ? "routine of " + host_->TypeName() : "routine", [&] { std::rethrow_exception(failure); });
  }
  End();
}

void RunningRoutine::Stop() {
  if (running_) {
    stopped_ = true;
  } else {
    End();
  }
}

void RunningRoutine::End() {
  done_ = true;
  condition_ = nullptr;
  Routine ending = std::move(routine_);  // what its variables do as they go must find it ended
}

RoutineHandle Routines::Start(Routine routine, Component* host) {
  auto running = std::make_shared<RunningRoutine>(std::move(routine), host);
  // Listed before its first step, so that a StopAll from within that step finds it.
  running_.push_back(running);
  running->Step();
  return RoutineHandle(running);
}

void Routines::StopAll(const Component* host) {
  // By index and with a copy of the pointer, since what ends here may start other routines and so
  // grow running_.
  for (size_t i = 0; i < running_.size(); ++i) {
    if (auto running = running_[i]; running->hosted_ && running->host_ == host) running->Stop();
  }
}

void Routines::StopAll() {
  for (size_t i = 0; i < running_.size(); ++i) std::shared_ptr(running_[i])->Stop();
}

void Routines::RunReady(bool endOfFrame) {
  const Clock& clock = GameClock();
  // The count is taken beforehand, so routines started during this pass wait for the next one.
  for (size_t i = 0, count = running_.size(); i < count; ++i) {
    auto running = running_[i];
    if (running->done_ || running->running_ || (running->wait_ == RunningRoutine::Wait::EndOfFrame) != endOfFrame)
      continue;
    if (running->hosted_ && !running->host_) {
      running->End();
      continue;
    }
    bool ready = false;
    if (!Guarded("condition of a routine", [&] { ready = running->Ready(clock); })) {
      running->End();
    } else if (ready && !running->done_) {
      running->Step();
    }
  }
  std::erase_if(running_, [](const auto& running) { return running->done_; });
}

void Routines::Run() { RunReady(false); }
void Routines::RunEndOfFrame() { RunReady(true); }

}  // namespace engine
