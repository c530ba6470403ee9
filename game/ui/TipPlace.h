#pragma once
#include <optional>

#include "game/ui/UIWindow.h"

namespace larkmoor {

// Puts a bubble beside a part of some window, and moves its box back onto the screen if it hangs over the edge. The
// tail, if there is one, stays where it points.
void PlaceTip(const Ref<SceneObject>& bubble, const Ref<SceneObject>& box, const Ref<SceneObject>& tail,
              const Ref<SceneObject>& part, Vec2 offset);

// In front of the window that the part belongs to.
UIWindowLayer LayerAbove(const Ref<SceneObject>& part);

// A tip goes with the window of what it explains.
class ExplainedWindow {
 public:
  explicit ExplainedWindow(const Ref<SceneObject>& part = {});
  bool IsGone() const { return window_ && !(*window_ && (*window_)->IsOpen()); }

 private:
  std::optional<Ref<UIWindow>> window_;
};

}  // namespace larkmoor
