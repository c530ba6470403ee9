#include "game/config/StoreTables.h"

#include "game/config/GameConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(Store) {
  const auto& videos = AdStoreConfigManager::Instance();
  Each(videos.PosTypeList,
       [&](const PosType& position) { Need(size_t(position.Id) == place_.number, "Id must be the row's number"); });
  Each(videos.AdStroeList, [&](const AdStroe& item) {
    Id(GameConfigManager::Instance().MergeItemList, item.Id);
    Need(videos.PosTypeList.Find(&PosType::Postype, item.Postype), "no position has this Postype");
  });
  Each(PrivilegeCardConfigManager::Instance().PrivilegeCardBaseList, [&](const PrivilegeCardBase& card) {
    Id(RavadIvodConfigManager::Instance().ShopList, card.ShopID);
    Rewards(card.ItemIdWeekly, card.ItemCountWeekly);
  });
}

}  // namespace larkmoor
