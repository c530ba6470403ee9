#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"

// The live events that the game schedules by itself.
namespace larkmoor::ActivityConfig {

struct Base {
  RECORD(Base)
  FIELD(FetchCd, int) = 0;      // seconds
  FIELD(LevelNovice, int) = 0;  // decorated places from which on a player is no novice
};

// A type of event. Conditions and their numbers are lists of equal length.
struct Define {
  RECORD(Define)
  FIELD(Id, std::string);
  FIELD(Name, std::string);
  FIELD(ValidType, std::string);      // for whom: "Novice", "NonNovice", else everybody
  FIELD(OpenType, std::vector<int>);  // when the server runs it
  FIELD(OpenTypeParam, std::vector<int>);
  FIELD(OpenTypeCustom, std::vector<int>);  // when the game does
  FIELD(OpenTypeParamCustom, std::vector<int>);
  FIELD(Icon, std::string);
};

// Events that take turns.
struct Group {
  RECORD(Group)
  FIELD(Id, int) = 0;
  FIELD(UnlockDays, int) = 0;  // of logins
  FIELD(ValidType, std::string);
};

// One run of an event. All of one type belong to one group.
struct Entity {
  RECORD(Entity)
  FIELD(Id, int) = 0;
  FIELD(GroupId, int) = 0;
  FIELD(ActivityType, std::string);
  FIELD(Duration, int) = 0;         // seconds
  FIELD(DurationReward, int) = 0;   // after those, to fetch rewards
  FIELD(TriggerMode, std::string);  // after the one before: "Immediately" or "NextDay"
  FIELD(Available, bool) = false;
};

}  // namespace larkmoor::ActivityConfig

namespace larkmoor {

class ActivityConfigManager : public ConfigManager<ActivityConfigManager> {
 public:
  ActivityConfigManager();
  ~ActivityConfigManager();
  ConfigTable<ActivityConfig::Base> BaseList{*this, "base"};
  ConfigTable<ActivityConfig::Define> DefineList{*this, "define"};
  ConfigTable<ActivityConfig::Group> GroupList{*this, "group"};
  ConfigTable<ActivityConfig::Entity> EntityList{*this, "entity"};

  const ActivityConfig::Define* FindDefine(const std::string& type) const {
    return DefineList.Find(&ActivityConfig::Define::Id, type);
  }
};

}  // namespace larkmoor
