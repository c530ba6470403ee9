#include "server/http/Workers.h"

namespace larkmoor::server {

Workers::Workers(int count) {
  for (int i = 0; i < count; ++i) threads_.emplace_back([this] { Run(); });
}

Workers::~Workers() {
  {
    std::lock_guard lock(guard_);
    ending_ = true;
  }
  wake_.notify_all();
  threads_.clear();
}

void Workers::Do(std::function<void()> job) {
  {
    std::lock_guard lock(guard_);
    jobs_.push_back(std::move(job));
  }
  wake_.notify_one();
}

void Workers::Run() {
  std::unique_lock lock(guard_);
  while (true) {
    wake_.wait(lock, [this] { return ending_ || !jobs_.empty(); });
    if (jobs_.empty()) return;
    const auto job = std::move(jobs_.front());
    jobs_.pop_front();
    lock.unlock();
    job();
    lock.lock();
  }
}

}  // namespace larkmoor::server
