#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/SubSystem.h"

namespace larkmoor {

// Keeps the subsystems, in the order in which they were added, and passes on to them what happens to the game.
class SubSystemManager {
 public:
  ~SubSystemManager() { Release(); }

  // Makes a T and initialises it; only then T::Instance() is there. The group is for those who read the trace.
  template <class T>
  void AddSubSystem(std::string_view group) {
    Add(std::make_unique<T>(), group);
  }

  void Start();
  void Update(float deltaTime);
  void OnApplicationPause(bool paused);
  void Release();

 private:
  void Add(std::unique_ptr<SubSystem> subSystem, std::string_view group);

  std::vector<std::unique_ptr<SubSystem>> subSystems_;
  std::string group_;
};

}  // namespace larkmoor
