#include "game/config/AdConfigManager.h"

#include "game/config/TableCheck.h"

namespace larkmoor {
namespace {

// Of two rows for one placement the later one holds.
template <class Row>
const Row* Placed(const ConfigTable<Row>& table, int groupId, int placeId) {
  const Row* found = nullptr;
  for (const Row& row : table) {
    if (row.GroupId == groupId && row.PlaceId == placeId) found = &row;
  }
  return found;
}

}  // namespace

const AdUserGroup* AdConfigManager::Group() const {
  const auto rows = OfGroup(AdUserGroupList);
  return rows.empty() ? nullptr : rows.front();
}

const AdBase* AdConfigManager::Base() const {
  return Group() ? AdBaseList.Find(&AdBase::GroupId, Group()->AdBase) : nullptr;
}

const AdReward* AdConfigManager::Reward(int placeId) const {
  return Base() ? Placed(AdRewardList, Group()->AdReward, placeId) : nullptr;
}

const AdInterstitial* AdConfigManager::Interstitial(int placeId) const {
  return Base() ? Placed(AdInterstitialList, Group()->AdInterstitial, placeId) : nullptr;
}

const AdTask* AdConfigManager::Task() const { return AdTaskList.Find(&AdTask::GroupId, GetAdRewardCurrentGroup()); }

const RVshopList* AdConfigManager::Shop() const { return RVshopListList.Find(GetAdRewardCurrentGroup()); }

CHECK_TABLES(Ads) {
  const AdConfigManager& ads = AdConfigManager::Instance();
  Each(ads.AdUserGroupList, [&](const AdUserGroup& group) {
    Need(ads.AdBaseList.Find(&AdBase::GroupId, group.AdBase), "adbase has no such group");
    Need(ads.AdRewardList.Find(&AdReward::GroupId, group.AdReward), "adreward has no such group");
    Id(ads.RVshopListList, group.AdReward);
  });
  Each(ads.RVshopListList, [&](const RVshopList& shop) { EachId(ads.RVshopResourceList, shop.List); });
  Each(ads.RVshopResourceList, [&](const RVshopResource& entry) { Rewards(entry.RewardID, entry.Amount); });
  const auto steps = [&](const VideoSteps& row) {
    Rewards(row.RewardIDs, row.RewardNums);
    Alike("the steps and their marks", row.RewardIDs, row.IsSpecialReward);
  };
  Each(ads.AdTaskList, steps);
}

}  // namespace larkmoor
