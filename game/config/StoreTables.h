#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"

namespace larkmoor {

// A position of the store that pays with videos.
struct PosType {
  enum AdStoreType { bigMaster = 1, bigNormal, smallMaster, smallNormal };  // masters hold the weekly card
  RECORD(PosType)
  FIELD(Id, int) = 0;  // from 1, in the order of the rows
  FIELD(Postype, int) = 0;

  bool IsBig() const { return Postype == bigMaster || Postype == bigNormal; }
  bool IsMaster() const { return Postype == bigMaster || Postype == smallMaster; }
};

// What may stand at such a position.
struct AdStroe {
  RECORD(AdStroe)
  FIELD(Id, int) = 0;  // of the merge item
  FIELD(Postype, int) = 0;
  FIELD(Power, int) = 0;  // its chance in the draw
  FIELD(Count, int) = 0;  // a day
};

class AdStoreConfigManager : public ConfigManager<AdStoreConfigManager> {
 public:
  AdStoreConfigManager() : ConfigManager("Configs/Module/adstore") {}
  ConfigTable<AdStroe> AdStroeList{*this, "adstroe"};
  ConfigTable<PosType> PosTypeList{*this, "postype"};
};

// The weekly card. The first row counts; the store describes each of its rows by the one that names it.
struct PrivilegeCardBase {
  RECORD(PrivilegeCardBase)
  FIELD(Id, int) = 0;
  FIELD(WeeklyCardDuration, int) = 0;  // days
  FIELD(LifeLimit, int) = 0;           // more room for energy
  FIELD(AddBagCount, int) = 0;
  FIELD(ItemIdWeekly, std::vector<int>);
  FIELD(ItemCountWeekly, std::vector<int>);
  FIELD(ShopID, int) = 0;
  FIELD(DiscountText, int) = 0;  // percents
};

class PrivilegeCardConfigManager : public ConfigManager<PrivilegeCardConfigManager> {
 public:
  PrivilegeCardConfigManager() : ConfigManager("Configs/Module/privilegecard") {}
  ConfigTable<PrivilegeCardBase> PrivilegeCardBaseList{*this, "privilegecardbase"};
};

}  // namespace larkmoor
