#pragma once
#include <vector>

#include "engine/animation/Tween.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

struct HotelLevelConfig;

// Fills with the hearts of couples who were served. Each mark that it passes brings the level's goal nearer.
class UILoveProgressbarController : public Component {
 public:
  static Ref<UILoveProgressbarController> Create(const Ref<SceneObject>& parent, const HotelLevelConfig& level);

  Ref<SceneObject> Heart() const { return Find("Heart"); }  // where hearts land

 private:
  struct AwardData {
    int need, award;
    Ref<SceneObject> mark;
  };

  void Init(const HotelLevelConfig& level);
  void AddLoveValue(int value);
  static void ShowAward(const AwardData& paid);

  std::vector<AwardData> unpaid_;  // the nearest first
  int love_ = 0, most_ = 0;
  Tween filling_;
};

}  // namespace larkmoor
