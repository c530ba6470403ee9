#pragma once
#include <map>
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

// Runs only the last action of a burst, by key and in real time, once nobody has asked again for that long. Ask from
// any thread; the action runs on the main one. (DelayAction runs the first.)
class DelayActionManager : public Manager<DelayActionManager> {
 public:
  static void DebounceInMainThread(const std::string& key, int milliseconds, std::function<void()> action);

  void OnUpdate() override;

 private:
  struct Last {
    double due;
    std::function<void()> action;
  };
  std::map<std::string, Last> waiting_;
};

}  // namespace larkmoor
