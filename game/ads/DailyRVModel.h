#pragma once

#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the videos of the day.
class DailyRVModel : public Manager<DailyRVModel> {
 public:
  bool GetOpenStatus() const { return false; }
  bool ShouldAutoPopAdTask() { return false; }
};

}  // namespace larkmoor
