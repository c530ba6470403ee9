#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: announcements from the server.
class NewEventModel : public Manager<NewEventModel> {
 public:
  bool GetOpenState() const { return false; }
};

}  // namespace larkmoor
