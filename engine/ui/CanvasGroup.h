#pragma once
#include "engine/core/Component.h"
#include "engine/types/Record.h"

namespace engine {

class SceneObject;

// Settings for everything on its object and below.
class CanvasGroup : public Component {
 public:
  RECORD(CanvasGroup)

  FIELD(alpha, float) = 1;
  FIELD(interactable, bool) = true;   // off: widgets take touches, but do nothing and look it
  FIELD(blocksTouches, bool) = true;  // off: touches go through to what is behind
  FIELD(ignoreAbove, bool) = false;   // whatever groups above say

  // Whether all groups above this object let its widgets work.
  static bool Interactable(const SceneObject& object);
};

}  // namespace engine
