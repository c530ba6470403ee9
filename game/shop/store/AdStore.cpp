#include "game/shop/store/AdStore.h"

#include <algorithm>
#include <set>

#include "game/ads/AdLogicManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/StoreTables.h"
#include "game/core/WeightedSelection.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {

std::optional<eAdReward> AdStore::PlacementOf(int position) {
  const int placement = int(eAdReward::E_AdStorePos1) + position - 1;
  if (position < 1 || placement > int(eAdReward::E_AdStorePos5)) return {};
  return eAdReward(placement);
}

RefreshHours AdStore::AdStoreHours() {
  return RefreshHours(HotelConfigManager::Instance().Global().AdStoreRefreshTime);
}

std::map<int, int> AdStore::GetAdStoreItems() {
  InitOrRefreshMasterAdStoreData(false);
  std::map<int, int> items;
  for (const auto [position, id] : HotelSave().adStore.adItems) items[position] = id;
  return items;
}

void AdStore::InitOrRefreshMasterAdStoreData(bool force) {
  StorageAdStore& store = HotelSave().adStore;
  if (!force && !AdStoreHours().IsDue(store.refreshTime.When())) return;
  store.Clear();
  const auto& tables = AdStoreConfigManager::Instance();
  std::set<int> taken;
  int position = 0;
  for (const PosType& place : tables.PosTypeList) {
    ++position;
    const int drawn = WeightedSelectionIndex(tables.AdStroeList, [&](const AdStroe& item) {
      // Only the first may show something that the player has never had.
      const bool known = position == 1 || HotelSave().mergeUnlockItem.unlockIds.Has(item.Id);
      return item.Postype == place.Postype && known && !taken.contains(item.Id) ? item.Power : 0;
    });
    if (drawn < 0) continue;
    const int id = tables.AdStroeList[size_t(drawn)].Id;
    taken.insert(id);
    store.adItems.Set(position, id);
  }
  store.refreshTime = DeviceNow();
}

void AdStore::RvRefreshAdStore() {
  for (int position = 2; const auto placement = PlacementOf(position); ++position) {
    AdLogicManager::Instance().SetRvCount(*placement, 0);
    AdLogicManager::Instance().SetRvCd(*placement, 0);
  }
  InitOrRefreshMasterAdStoreData(true);
}

int AdStore::GetAdStoreItemLefyBuyCount(int position, int itemId) {
  const AdStroe* item = AdStoreConfigManager::Instance().AdStroeList.Find(&AdStroe::Id, itemId);
  const auto placement = PlacementOf(position);
  if (!item || !placement) return 0;
  AdLogicManager& ads = AdLogicManager::Instance();
  const int watched = ads.GetRewardedVideoWatchCount(*placement);
  return std::max(0, std::min(item->Count - watched, ads.GetRvCountLeft(*placement)));
}

}  // namespace larkmoor
