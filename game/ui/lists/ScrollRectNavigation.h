#pragma once
#include "engine/animation/Tween.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Beside a ScrollView: brings a part of its content into the middle of the view, as far as its ends allow.
class ScrollRectNavigation : public Component {
 public:
  RECORD(ScrollRectNavigation)

  void FocusOnItem(const SceneObject& item);
  void ScrollToItem(const SceneObject& item, float seconds);

 private:
  Vec2 PositionFor(const SceneObject& item) const;

  Tween move_;
};

}  // namespace larkmoor
