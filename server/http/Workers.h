#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace larkmoor::server {

// Threads that take turns at what there is to do. All of it is done before they end.
class Workers {
 public:
  explicit Workers(int count);
  ~Workers();

  void Do(std::function<void()> job);

 private:
  void Run();

  std::mutex guard_;
  std::condition_variable wake_;
  std::deque<std::function<void()>> jobs_;
  bool ending_ = false;
  std::vector<std::jthread> threads_;
};

}  // namespace larkmoor::server
