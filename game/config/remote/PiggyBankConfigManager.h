#pragma once
#include "game/config/remote/ConfigManagerBase.h"

// The rows of tables/UserGroup/piggybank.json.
namespace larkmoor::PiggyBankConfig {

struct PiggyGroup {
  RECORD(PiggyGroup)
  FIELD(UserGroup, int) = 0;
  FIELD(PiggyId, int) = 0;  // the row of PiggyList that it begins with
};

// One piggy bank. Amounts are diamonds.
struct ActivityConfig {
  RECORD(ActivityConfig)
  FIELD(Id, int) = 0;
  FIELD(Name, std::string);
  FIELD(UnlockLevel, int) = 0;
  FIELD(RewardBegin, int) = 0;  // in a new one
  FIELD(RewardDown, int) = 0;   // from here on it can be bought
  FIELD(RewardUp, int) = 0;     // it is full
  FIELD(ShopItemId, int) = 0;
  FIELD(Price, float) = 0;
  FIELD(CurPrice, std::string);
  FIELD(LiveTime, int) = 0;
  FIELD(IsTimeoutClear, bool) = false;  // after that time it is like new
  FIELD(Condition, std::vector<int>);
  FIELD(RandomDropDiamond, std::vector<int>);
  FIELD(BoxPriceDiscount, std::string);
  FIELD(IconPriceDiscount, std::string);
  FIELD(IconBox, std::string);
  FIELD(IconBoxFull, std::string);
};

struct PiggyList {
  RECORD(PiggyList)
  FIELD(Id, int) = 0;
  FIELD(PiggyConfigId, int) = 0;  // the first bank that is offered from here
  FIELD(NextPiggyId, int) = 0;
  FIELD(Desc1, std::string);
};

// Players by what they have paid, in dollars, and how many days ago.
struct UserGroupConfig {
  RECORD(UserGroupConfig)
  FIELD(Id, int) = 0;
  FIELD(Desc, std::string);
  FIELD(PaymentAmountMin, std::string);
  FIELD(PaymentAmountMax, std::string);
  FIELD(AvgPaymentMin, std::string);
  FIELD(AvgPaymentMax, std::string);
  FIELD(LastPaymentTimeMin, std::string);
  FIELD(LastPaymentTimeMax, std::string);
  FIELD(PiggyListId, int) = 0;
};

}  // namespace larkmoor::PiggyBankConfig

namespace larkmoor {

// Which piggy banks a group of players is offered.
class PiggyBankConfigManager : public ConfigManager<PiggyBankConfigManager>, public ConfigManagerBase {
 public:
  PiggyBankConfigManager();

  ConfigTable<PiggyBankConfig::PiggyGroup> PiggyGroupList{*this, "piggygroup"};
  ConfigTable<PiggyBankConfig::ActivityConfig> ActivityConfigList{*this, "activityconfig"};
  ConfigTable<PiggyBankConfig::PiggyList> PiggyListList{*this, "piggylist"};

  const PiggyBankConfig::PiggyGroup* Group() const;  // the player's, or none

 private:
  bool HasGroup(int groupId) const override { return PiggyGroupList.Find(groupId); }
};

}  // namespace larkmoor
