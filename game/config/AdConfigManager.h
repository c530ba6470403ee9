#pragma once
#include "game/config/AdTables.h"
#include "game/config/ConfigModule.h"

namespace larkmoor {

// Where adverts are shown, how often, and what videos pay.
class AdConfigManager : public ConfigManager<AdConfigManager> {
 public:
  AdConfigManager() : ConfigManager("Configs/UserGroup/ad") {}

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

  // Not open yet: no config hub sorts players into groups, so all are in group 0 for good.
  int GroupId() const { return 0; }
  bool IsGroupIdChanged() const { return false; }  // the hub names another group than the pinned one
  void UseCache() {}                               // pins the present group, unless one is pinned
  void UpdateCache() {}                            // pins the one that the hub names, and reads its rows

 private:
  int GetAdRewardCurrentGroup() const { return Group() ? Group()->AdReward : 1; }
};

}  // namespace larkmoor
