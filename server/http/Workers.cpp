#include "server/http/Workers.h"

namespace larkmoor::server {
namespace {

constexpr size_t Room = 900;  // for the jobs of all: each has a connection, and others must still get one

}  // namespace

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

bool Workers::Do(std::string sender, std::function<void()> job) {
  {
    std::lock_guard lock(guard_);
    if (sender.empty()) sender = "unknown " + std::to_string(++unknown_);
    const auto [queue, isNew] = queues_.try_emplace(std::move(sender));
    if (queue->second.size() * 10 > Room - std::min(Room, waiting_)) return false;
    queue->second.push_back(std::move(job));
    ++waiting_;
    if (!isNew) return true;
    turns_.push_back(queue);
  }
  wake_.notify_one();
  return true;
}

void Workers::Run() {
  std::unique_lock lock(guard_);
  while (true) {
    wake_.wait(lock, [this] { return ending_ || !turns_.empty(); });
    if (turns_.empty()) return;
    const auto queue = turns_.front();
    turns_.pop_front();
    const auto& job = queue->second.front();
    lock.unlock();
    job();
    lock.lock();
    queue->second.pop_front();
    --waiting_;
    queue->second.empty() ? void(queues_.erase(queue)) : turns_.push_back(queue);
  }
}

}  // namespace larkmoor::server
