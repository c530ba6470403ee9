#pragma once
#include "game/config/UserGroupConfigManager.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the player's group, and what the server has set for it.
class UserGroupModel : public Manager<UserGroupModel> {
 public:
  void GetRemoteConfig() {}
  int ClientType() const { return 0; }  // by how recently, how often and how much the player has paid
  const UserGroupAdTask* AdTaskGetConfig() const {  // the first row, for everybody
    const auto& rows = UserGroupConfigManager::Instance().AdTaskList;
    return rows.empty() ? nullptr : &rows[0];
  }
};

}  // namespace larkmoor
