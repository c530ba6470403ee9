#pragma once
#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

class Clock;
class Component;

// What a routine can wait for. None of them lets it go on in the frame in which it began to wait.
struct Frames {
  int count = 1;
};
struct NextFrame {};
struct EndOfFrame {};  // after drawing
struct Seconds {
  double duration;
};  // of game time
struct RealSeconds {
  double duration;
};
struct Until {
  std::function<bool()> condition;
};  // asked once a frame

// Work that is spread over frames: a coroutine returning Routine. Start it on a component, or on the world where it
// must outlive hiding. It runs at once up to its first wait. Give it values: a capturing lambda is gone after the call.
//
//   Routine Door::Open(float pause) {
//     co_await Seconds{pause};
//     co_await Slide(10);          // another routine: goes on when that has ended, and gets its failure
//   }
class Routine {
 public:
  struct promise_type;
  Routine(Routine&& other) noexcept : frame_(std::exchange(other.frame_, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(frame_, other.frame_);
    return *this;
  }
  ~Routine() {
    if (frame_) frame_.destroy();
  }

 private:
  friend class Routines;
  friend class RunningRoutine;
  friend struct promise_type;
  explicit Routine(std::coroutine_handle<promise_type> frame) : frame_(frame) {}
  std::coroutine_handle<promise_type> frame_;
};

// One started routine and all that it is waiting for.
class RunningRoutine {
 public:
  explicit RunningRoutine(Routine routine, Component* host);
  bool Done() const { return done_; }
  void Stop();

 private:
  friend class Routines;
  friend struct Routine::promise_type;

  enum class Wait { Nothing, Frames, GameTime, RealTime, Condition, EndOfFrame };
  bool Ready(const Clock& clock) const;
  void Step();
  void End();

  Routine routine_;
  std::coroutine_handle<> next_;
  const bool hosted_;
  Ref<Component> host_;
  Wait wait_ = Wait::Nothing;
  int64_t frame_ = 0;
  double time_ = 0;
  std::function<bool()> condition_;
  bool running_ = false, stopped_ = false, done_ = false;
};

// What starting a routine gives. Stopping one that has ended is harmless, as is dropping this.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(std::shared_ptr<RunningRoutine> running) : running_(std::move(running)) {}
  void Stop() {
    if (running_) running_->Stop();
  }
  bool Running() const { return running_ && !running_->Done(); }

 private:
  std::shared_ptr<RunningRoutine> running_;
};

struct Routine::promise_type {
  RunningRoutine* running = nullptr;
  std::coroutine_handle<promise_type> caller;
  std::exception_ptr failure;

  Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { failure = std::current_exception(); }

  struct Finish {
    bool await_ready() noexcept { return false; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> frame) noexcept;
    void await_resume() noexcept {}
  };
  Finish final_suspend() noexcept { return {}; }

  std::suspend_always await_transform(Frames wait);
  std::suspend_always await_transform(NextFrame) { return await_transform(Frames{1}); }
  std::suspend_always await_transform(EndOfFrame);
  std::suspend_always await_transform(Seconds wait);
  std::suspend_always await_transform(RealSeconds wait);
  std::suspend_always await_transform(Until wait);
  // Another routine's handle, a tween: whatever can tell that it is still running.
  template <class T>
    requires requires(const T& other) {
      { other.Running() } -> std::same_as<bool>;
    }
  std::suspend_always await_transform(const T& other) {
    return await_transform(Until{[other] { return !other.Running(); }});
  }

  struct Nested {
    Routine routine;
    bool await_ready() { return !routine.frame_; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> caller);
    void await_resume() {
      if (routine.frame_ && routine.frame_.promise().failure) std::rethrow_exception(routine.frame_.promise().failure);
    }
  };
  Nested await_transform(Routine&& routine) { return {std::move(routine)}; }
};

// All running routines, resumed in the order in which they were started.
class Routines {
 public:
  RoutineHandle Start(Routine routine, Component* host);
  void StopAll(const Component* host);
  void StopAll();
  void Run();  // those that wait for frames, time or conditions
  void RunEndOfFrame();
  size_t Count() const { return running_.size(); }

 private:
  void RunReady(bool endOfFrame);
  std::vector<std::shared_ptr<RunningRoutine>> running_;
};

}  // namespace engine
