#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Tells of the back key, which is Escape here. While somebody listens, nobody else in the game hears the key.
class BackKey : public Manager<BackKey> {
 public:
  void AddBackButtonCallback(Callback<> callback) { callbacks_.Add(std::move(callback)); }
  void RemoveBackButtonCallback(const Callback<>& callback) { callbacks_.Remove(callback); }

  void OnWake() override {
    World::Current().Join(Phase::Input, "BackKey", [this] { Listen(); });
  }

 private:
  void Listen() {
    Input& input = GameInput();
    if (callbacks_.Empty() || !input.WentDown(Key::Escape)) return;
    input.TakeKeys();
    callbacks_();
  }

  Signal<> callbacks_;
};

}  // namespace larkmoor
