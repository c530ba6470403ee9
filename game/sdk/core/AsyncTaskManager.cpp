#include "game/sdk/core/AsyncTaskManager.h"

namespace larkmoor {

void AsyncTaskManager::AddTask(std::unique_ptr<AsyncTask> task) {
  tasks_.push_back(std::move(task));
  SetEnabled(true);
}

void AsyncTaskManager::OnUpdate() {
  if (running_.valid()) {
    if (running_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    const auto task = std::move(tasks_.front());
    tasks_.pop_front();
    try {
      running_.get();
    } catch (...) {
      task->exception = std::current_exception();
    }
    Guarded("the end of a background task", [&] { task->OnFinish(); });
  }
  if (tasks_.empty()) return SetEnabled(false);
  running_ = std::async(std::launch::async, &AsyncTask::Execute, tasks_.front().get());
}

}  // namespace larkmoor
