#include "game/app/SubSystemManager.h"

#include "engine/app/Trace.h"

namespace larkmoor {
namespace {

std::string NameOf(const SubSystem& subSystem) {
  const std::string name = ReadableTypeName(typeid(subSystem).name());
  return name.substr(name.rfind(':') + 1);
}

template <class Hook>
void Run(SubSystem& subSystem, Hook&& hook) {
  try {
    hook(subSystem);
  } catch (...) {
    LogFailure(NameOf(subSystem));
  }
}

}  // namespace

void SubSystemManager::Add(std::unique_ptr<SubSystem> subSystem, std::string_view group) {
  if (group != group_) Trace::Tell("group", group_ = group);
  Trace::Tell("subsystem", NameOf(*subSystem));
  Run(*subSystem, [](SubSystem& s) { s.Init(); });
  subSystem->ToGlobal();
  subSystems_.push_back(std::move(subSystem));
}

void SubSystemManager::Start() {
  for (auto& subSystem : subSystems_) Run(*subSystem, [](SubSystem& s) { s.Start(); });
}

void SubSystemManager::Update(float deltaTime) {
  for (auto& subSystem : subSystems_) Run(*subSystem, [&](SubSystem& s) { s.Update(deltaTime); });
}

void SubSystemManager::OnApplicationPause(bool paused) {
  for (auto& subSystem : subSystems_) Run(*subSystem, [&](SubSystem& s) { s.OnApplicationPause(paused); });
}

void SubSystemManager::Release() {
  for (; !subSystems_.empty(); subSystems_.pop_back()) Run(*subSystems_.back(), [](SubSystem& s) { s.Release(); });
}

}  // namespace larkmoor
