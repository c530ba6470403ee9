#pragma once

#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

struct ActivityDefine {
  std::string Id, Name, Icon;
};

// Not open yet: the table of the kinds of live events. It has no rows.
class ActivityConfigManager : public Manager<ActivityConfigManager> {
 public:
  const ActivityDefine* FindDefine(const std::string& /*eventType*/) const { return nullptr; }
};

}  // namespace larkmoor
