#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace larkmoor::server {

// Threads that take turns at what there is to do. Each sender has a queue, of which one job is done at a time, and the
// queues take turns, too: whoever sends much that takes long waits for it alone. All of it is done before they end.
class Workers {
 public:
  explicit Workers(int count);
  ~Workers();

  // False once the sender has a tenth of the room that is left, so some is left for whoever comes next: 82 jobs, if
  // nobody else has any. Those who are unknown, with an empty name, are strangers to each other.
  [[nodiscard]] bool Do(std::string sender, std::function<void()> job);

 private:
  using Queues = std::map<std::string, std::deque<std::function<void()>>>;

  void Run();

  std::mutex guard_;
  std::condition_variable wake_;
  Queues queues_;                       // of each sender, with the job that is being done at its front
  std::deque<Queues::iterator> turns_;  // of those who have a job, and none that is being done
  uint64_t unknown_ = 0;
  size_t waiting_ = 0;  // jobs of all
  bool ending_ = false;
  std::vector<std::jthread> threads_;
};

}  // namespace larkmoor::server
