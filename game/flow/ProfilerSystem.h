#pragma once
#include "engine/core/World.h"
#include "game/core/SubSystem.h"

namespace larkmoor {

// Counts frames, a second at a time.
class ProfilerSystem : public GlobalSystem<ProfilerSystem> {
 public:
  float FPS() const { return fps_; }

  void Update(float) override {
    ++frames_;
    seconds_ += GameClock().RealDelta();  // a paused level is still drawn
    if (seconds_ >= FpsInterval) fps_ = float(std::exchange(frames_, 0)) / std::exchange(seconds_, 0);
  }

 private:
  static constexpr float FpsInterval = 1;
  int frames_ = 0;
  float seconds_ = 0, fps_ = 0;
};

}  // namespace larkmoor
