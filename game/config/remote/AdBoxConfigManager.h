#pragma once
#include "game/config/remote/ConfigManagerBase.h"

namespace larkmoor {

// Prizes for a number of videos each.
struct ADBundle {
  RECORD(ADBundle)
  FIELD(Id, int) = 0;
  FIELD(BundleId, int) = 0;
  FIELD(UserGroup, int) = 0;
  FIELD(Times, std::vector<int>);
  FIELD(Items, std::vector<int>);
  FIELD(ItemsCount, std::vector<int>);
  FIELD(ItemsRate, std::vector<int>);
  FIELD(DailyMaxNum, int) = 0;
  FIELD(CD, int) = 0;
  FIELD(Reward_favor, int) = 0;
};

// No feature offers these, so the hub doesn't ask for them until somebody calls Init.
class AdBoxConfigManager : public ConfigManager<AdBoxConfigManager>, public ConfigManagerBase {
 public:
  AdBoxConfigManager() : ConfigManager("Configs/UserGroup/adbox"), ConfigManagerBase(*this, "config_adbox", 1) {}

  ConfigTable<ADBundle> ADBundleList{*this, "adbundle"};
  std::vector<const ADBundle*> Bundles() const { return OfGroup(ADBundleList); }

 private:
  bool HasGroup(int groupId) const override { return ADBundleList.Find(&ADBundle::UserGroup, groupId); }
};

}  // namespace larkmoor
