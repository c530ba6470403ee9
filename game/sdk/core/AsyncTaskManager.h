#pragma once
#include <deque>
#include <exception>
#include <future>
#include <memory>

#include "game/core/Manager.h"

namespace larkmoor {

class AsyncTask {
 public:
  virtual ~AsyncTask() = default;
  virtual void Execute() = 0;   // on another thread: hands off the game's objects
  virtual void OnFinish() = 0;  // on the main thread, also after a failure

  std::exception_ptr exception;  // what Execute threw
};

// Runs tasks in the background, one at a time and in their order; at most one finishes in a frame. There is a thread
// only while one runs.
class AsyncTaskManager : public Manager<AsyncTaskManager> {
 public:
  void AddTask(std::unique_ptr<AsyncTask> task);
  void OnUpdate() override;

 private:
  std::deque<std::unique_ptr<AsyncTask>> tasks_;
  std::future<void> running_;  // the first of them; last, for its end waits for the thread
};

}  // namespace larkmoor
