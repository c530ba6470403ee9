#pragma once
#include <string>
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

// A bubble with a title and rewards that belongs to a part of a window, and shows for a moment when asked to.
class CommonBubbleGroup01Controller : public Component {
 public:
  // Shown at once, until somebody hides it. None if its template is missing.
  static Ref<CommonBubbleGroup01Controller> MakeTip(std::string title, const std::vector<int>& ids,
                                                    const std::vector<int>& counts, const Ref<SceneObject>& parent);
  void Show();
};

}  // namespace larkmoor
