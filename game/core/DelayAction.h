#pragma once
#include <map>
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

// Holds back what is asked for too often, by key and in real time. Ask from any thread; actions run on the main one.
class DelayAction : public Manager<DelayAction> {
 public:
  // Runs the first action of a burst, once nobody has asked again for as long as that one wanted.
  static void Debounce(const std::string& key, int milliseconds, std::function<void()> action);
  // Runs the action now and drops those that follow within the time.
  static void Throttle(const std::string& key, int milliseconds, std::function<void()> action);

  void OnUpdate() override;

 private:
  struct Burst {
    double quiet, end;
    std::function<void()> action;
  };
  std::map<std::string, Burst> bursts_;
  std::map<std::string, double> closedUntil_;
};

}  // namespace larkmoor
