#pragma once
#include "engine/core/Component.h"

namespace larkmoor {

enum class UIScheduleSource { LevelStart, LevelResult };

// How far the live events have come, in the places "Point1", "Point2"... of a level's window. Events offer their
// widgets to the ControlCenterModel; one that declines leaves its place to the next.
class UIScheduleGroup : public engine::Component {
 public:
  void Init(UIScheduleSource source);
};

}  // namespace larkmoor
