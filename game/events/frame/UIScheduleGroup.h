#pragma once
#include "engine/core/Component.h"

namespace larkmoor {

enum class UIScheduleSource { LevelStart, LevelResult };

// Not open yet: how far the live events have come, in the places "Point1", "Point2"... of a level's window.
class UIScheduleGroup : public engine::Component {
 public:
  void Init(UIScheduleSource) {}
};

}  // namespace larkmoor
