#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/types/Record.h"

namespace engine {

class FigurePlayer;

// Keeps its object on a bone: what a waiter carries, the bubble over a guest's head.
class BoneFollower : public Component {
 public:
  RECORD(BoneFollower)

  FIELD(figure, Ref<FigurePlayer>);  // none: the nearest above it
  FIELD(bone, std::string);
  FIELD(offset, Vec2);         // from the joint, in the figure's units
  FIELD(turns, bool) = false;  // with the bone, its offset too

  void OnEnable() override;
  void OnDisable() override;
  void Follow();  // every frame, once all figures have moved
};

}  // namespace engine
