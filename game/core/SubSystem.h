#pragma once
#include "engine/core/Ref.h"

namespace larkmoor {
using namespace engine;

// A service that the game starts by itself, in the order of the list in game/app/Game.cpp. Write one as a
// GlobalSystem. The hooks do nothing unless overridden; one that fails is logged and stops no other.
class SubSystem : public Referable {
 public:
  ~SubSystem() override = default;

  virtual void Init() {}   // those before it in the list can be reached already, it itself can't
  virtual void Start() {}  // all can be reached
  virtual void Update(float /*deltaTime*/) {}
  virtual void OnApplicationPause(bool /*paused*/) {}
  virtual void Release() {}  // the last one first
  virtual void ToGlobal() {}
};

// One that is reached as T::Instance():
//
//   class RoomManager : public GlobalSystem<RoomManager> { ... };
//
// Unlike a Manager it isn't made by the first read. Whoever can do without it asks Registered() first.
template <class T>
class GlobalSystem : public SubSystem {
 public:
  static T& Instance() { return *instance_; }
  static bool Registered() { return bool(instance_); }
  void ToGlobal() override { instance_ = static_cast<T*>(this); }

 private:
  static inline Ref<T> instance_;
};

}  // namespace larkmoor
