#pragma once
#include "engine/render/Sprite.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct LevelRushTask {
  int AddNum() const { return 0; }  // orders of a level that bring its material
  SpritePtr FoodIconSprite() const { return {}; }
};

// Not open yet: the event for which levels bring materials.
class LevelRushActivityModel : public Manager<LevelRushActivityModel> {
 public:
  void Init() {}  // makes its widget known to the control center
  bool IsDoing() const { return false; }
  const LevelRushTask* GetCurTask() const { return nullptr; }
  void AddTargetNum(int /*count*/) {}
  bool IsActivityOpened() const { return false; }
  bool CanDo() const { return false; }
  bool TryPop() { return false; }
};

}  // namespace larkmoor
