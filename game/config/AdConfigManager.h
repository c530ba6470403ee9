#pragma once
#include "game/config/AdTables.h"
#include "game/config/remote/ConfigManagerBase.h"

namespace larkmoor {

// Where adverts are shown, how often, and what videos pay.
class AdConfigManager : public ConfigManager<AdConfigManager>, public ConfigManagerBase {
 public:
  AdConfigManager() : ConfigManager("Configs/UserGroup/ad"), ConfigManagerBase(*this, "config_ad", 2) {
    GuardBy("Ads");
  }

  ConfigTable<AdUserGroup> AdUserGroupList{*this, "adusergroup"};
  ConfigTable<AdBase> AdBaseList{*this, "adbase"};
  ConfigTable<AdInterstitial> AdInterstitialList{*this, "adinterstitial"};
  ConfigTable<AdControl> AdControlList{*this, "adcontrol"};
  ConfigTable<AdReward> AdRewardList{*this, "adreward"};
  ConfigTable<AdTask> AdTaskList{*this, "adtask"};
  ConfigTable<RVshopResource> RVshopResourceList{*this, "rvshopresource"};
  ConfigTable<RVshopList> RVshopListList{*this, "rvshoplist"};

  // The rows of the player's group; none where it has none. Without a group or its base row there are no adverts.
  const AdUserGroup* Group() const;
  const AdBase* Base() const;
  const AdReward* Reward(int placeId) const;
  const AdInterstitial* Interstitial(int placeId) const;
  const AdTask* Task() const;
  const RVshopList* Shop() const;

 private:
  bool HasGroup(int groupId) const override { return AdUserGroupList.Find(&AdUserGroup::UserGroup, groupId); }
  int GetAdRewardCurrentGroup() const { return Group() ? Group()->AdReward : 1; }
};

}  // namespace larkmoor
