#include "game/config/remote/PiggyBankConfigManager.h"

#include "game/config/HotelConfigManager.h"
#include "game/config/TableCheck.h"

namespace larkmoor {

PiggyBankConfigManager::PiggyBankConfigManager()
    : ConfigManager("Configs/UserGroup/piggybank"), ConfigManagerBase(*this, "config_piggybank", 2) {
  GuardBy("PiggyBanks");
}

const PiggyBankConfig::PiggyGroup* PiggyBankConfigManager::Group() const {
  const auto rows = OfGroup(PiggyGroupList);
  return rows.empty() ? nullptr : rows.front();
}

CHECK_TABLES(PiggyBanks) {
  const PiggyBankConfigManager& tables = PiggyBankConfigManager::Instance();
  Each(tables.PiggyGroupList, [&](const auto& group) { Id(tables.PiggyListList, group.PiggyId); });
  Each(tables.PiggyListList, [&](const auto& step) { Id(tables.ActivityConfigList, step.PiggyConfigId); });
  Each(tables.ActivityConfigList, [&](const auto& bank) {
    Need(bank.RewardBegin <= bank.RewardDown && bank.RewardDown <= bank.RewardUp, "its three amounts must rise");
    Need(std::ranges::all_of(bank.RandomDropDiamond, [](int count) { return count >= 0; }), "merges can't empty it");
    Id(HotelConfigManager::Instance().HotelShopConfigs, bank.ShopItemId);
  });
}

}  // namespace larkmoor
