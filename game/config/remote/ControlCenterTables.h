#pragma once
#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"

// The rows of tables/ControlCenterConfig/controlcenter.json. Each Id is the name of a value in ControlCenterModel.h.
namespace larkmoor::ControlCenter {

struct MainControl {
  RECORD(MainControl)
  FIELD(Id, std::string);
  FIELD(UnlockType, std::vector<int>);  // all must hold
  FIELD(UnlockParam, std::vector<int>);
};

struct MainUI {
  RECORD(MainUI)
  FIELD(Id, std::string);
  FIELD(Show, int) = 0;  // from so many decorated places on
};

struct MainUIEntrance {
  RECORD(MainUIEntrance)
  FIELD(Id, std::string);
  FIELD(Area, int) = 0;
  FIELD(Order, int) = 0;
};

struct Schedule {
  RECORD(Schedule)
  FIELD(Id, std::string);
  FIELD(Order, int) = 0;  // higher ones first; 0: not shown
};

}  // namespace larkmoor::ControlCenter

namespace larkmoor {

class ControlCenterConfigManager : public ConfigManager<ControlCenterConfigManager> {
 public:
  ControlCenterConfigManager() : ConfigManager("Configs/ControlCenterConfig/controlcenter") { GuardBy("Controls"); }

  ConfigTable<ControlCenter::MainControl> MainControlList{*this, "maincontrol"};
  ConfigTable<ControlCenter::MainUI> MainUIList{*this, "mainui"};
  ConfigTable<ControlCenter::MainUIEntrance> MainUIEntranceList{*this, "mainuientrance"};
  ConfigTable<ControlCenter::Schedule> ScheduleList{*this, "schedule"};
};

}  // namespace larkmoor
