#include "game/config/ActivityTables.h"

#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(Activities) {
  using namespace ActivityConfig;
  const auto& tables = ActivityConfigManager::Instance();
  Need(!tables.BaseList.empty(), "the base of the activities needs a row");
  Each(tables.DefineList, [&](const Define& type) {
    Need(tables.DefineList.Find(&Define::Id, type.Id) == &type, "the type is there twice");
    Text(type.Name);
    Picture(type.Icon);
    Alike("OpenType and OpenTypeParam", type.OpenType, type.OpenTypeParam);
    Alike("OpenTypeCustom and OpenTypeParamCustom", type.OpenTypeCustom, type.OpenTypeParamCustom);
  });
  Each(tables.EntityList, [&](const Entity& run) {
    Id(tables.GroupList, run.GroupId);
    Need(tables.EntityList.Find(run.Id) == &run, "the id is there twice");
    Need(tables.DefineList.Find(&Define::Id, run.ActivityType), "there is no type " + run.ActivityType);
    Need(tables.EntityList.Find(&Entity::ActivityType, run.ActivityType)->GroupId == run.GroupId,
         "its type belongs to another group");
  });
}

}  // namespace larkmoor
