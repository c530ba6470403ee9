#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the player's group, and what the server has set for it.
class UserGroupModel : public Manager<UserGroupModel> {
 public:
  void GetRemoteConfig() {}
};

}  // namespace larkmoor
