#pragma once
#include "engine/core/World.h"
#include "engine/render/Sprite.h"
#include "game/core/SubSystem.h"

namespace larkmoor {

// How many frames a second the game aims at: fewer on machines that get the small pictures.
class QualitySubSystem : public GlobalSystem<QualitySubSystem> {
 public:
  enum class QualityLevel { VeryLow, Low, Medium, High, MobileHigh, Ultra };

  static void AutoApply() { ApplyLevel(SpriteAtlas::PrefersSmall() ? QualityLevel::Medium : QualityLevel::MobileHigh); }
  static void ApplyLevel(QualityLevel level) {
    constexpr int FrameRates[] = {30, 30, 30, 40, 60, 100};
    AdjustForHome(FrameRates[int(level)]);
  }
  static void AdjustForHome(int fps) { World::Current().clock.SetFrameRate(fps); }

  void Start() override { AutoApply(); }
};

}  // namespace larkmoor
