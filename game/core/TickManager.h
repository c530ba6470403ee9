#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Calls others every frame, or every second of game time, for as long as their owners live:
//
//   TickManager::Instance().AddSecond({this, &VideoButton::Refresh});
class TickManager : public Manager<TickManager> {
 public:
  using Tick = Callback<float>;  // gets the seconds that have passed

  void AddTick(Tick tick) { ticks_.Add(std::move(tick)); }
  void RemoveTick(const Tick& tick) { ticks_.Remove(tick); }
  void AddSecond(Tick tick) { seconds_.Add(std::move(tick)); }
  void RemoveSecond(const Tick& tick) { seconds_.Remove(tick); }

  void OnUpdate() override;

 private:
  Signal<float> ticks_, seconds_;
  float timeDelta_ = 0;
};

}  // namespace larkmoor
