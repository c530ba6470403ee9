#pragma once
#include "game/config/AdTables.h"
#include "game/config/ConfigModule.h"

namespace larkmoor {

// What differs between groups of players; UserGroupModel chooses the rows.
class UserGroupConfigManager : public ConfigManager<UserGroupConfigManager> {
 public:
  UserGroupConfigManager() : ConfigManager("Configs/UserGroupConfig/usergroup") {}

  ConfigTable<UserGroupAdTask> AdTaskList{*this, "adtask"};
};

}  // namespace larkmoor
