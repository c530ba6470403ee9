#pragma once

#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the plumbing days, an event with a board of its own.
class MergePlumbingModel : public Manager<MergePlumbingModel> {
 public:
  bool IsActivityOpened() const { return false; }
  std::string GetActivityType() const { return {}; }
  std::string ActivityId() const { return {}; }
  int GetPlumbingLevel() const { return 1; }
  bool IsFinishFirstTask() const { return false; }
};

}  // namespace larkmoor
