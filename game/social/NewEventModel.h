#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: announcements from the server.
class NewEventModel : public Manager<NewEventModel> {
 public:
  void GetUpdateInfo() {}  // unless its last answer is still fresh
  bool GetOpenState() const { return false; }
};

}  // namespace larkmoor
