#pragma once
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the great orders on the notice board. There are none.
class EpicTaskManager : public Manager<EpicTaskManager> {
 public:
  std::vector<int> FindAllTaskDemonds() const { return {}; }
  bool IsHaveCanCompeleteEpicTask() const { return false; }
  bool GetNewFlag() const { return false; }
};

}  // namespace larkmoor
