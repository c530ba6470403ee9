#include "game/events/battle_pass/BattlePassTables.h"

#include <algorithm>

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/RoomTables.h"
#include "game/config/TableCheck.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TextParse.h"

namespace larkmoor {

BattlePassConfigManager::BattlePassConfigManager(const char* season)
    : ConfigModule("Configs/BattlePassConfig/" + std::string(season)) {
  GuardBy("BattlePass");
}

BattlePassConfigManager& BattlePassConfigManager::Of(Season season) {
  static BattlePassConfigManager seasons[] = {"easter", "blossom"};
  static const bool read = (seasons[Easter].InitConfig(), seasons[Blossom].InitConfig(), true);
  static_cast<void>(read);
  return seasons[season];
}

int BattlePassConfigManager::GetConst(int id, int fallback) const {
  const BattlePassConstsConfig* row = consts.Find(id);
  return row ? CommonUtils::Parse(row->value, fallback) : fallback;
}

float BattlePassConfigManager::GetSeconds(int id, float fallback) const {
  constexpr float Least = 0.1f, Most = 2;
  const BattlePassConstsConfig* row = consts.Find(id);
  return row ? std::clamp(CommonUtils::Parse<float>(row->value, fallback), Least, Most) : fallback;
}

std::string BattlePassConfigManager::GetText(int id, const std::string& fallback) const {
  const BattlePassConstsConfig* row = consts.Find(id);
  return row && Localized(row->value) != row->value ? row->value : fallback;  // the words may be missing
}

CHECK_TABLES(BattlePass) {
  const HomeTable<TableRoom> rooms;
  for (const auto name : {BattlePassConfigManager::Easter, BattlePassConfigManager::Blossom}) {
    const auto* season = &BattlePassConfigManager::Of(name);
    Need(!season->activities.empty() && !season->levelUpCoins.empty(), season->Path() + " lacks its first rows");
    Each(season->activities, [&](const BattlePassConfig& pass) {
      Need(pass.maxLevel > 0 && int(season->rewards.size()) == pass.maxLevel + 1, "each level needs its rewards");
      Need(pass.currencyDiamondRate > 0, "a diamond must buy something");
      Need(pass.coinsForPresent > 0, "a present must bring something");
      Id(rooms, pass.decoRoomId);
      Need(std::ranges::all_of(pass.atlasPath, [](unsigned char c) { return std::isalnum(c) || c == '_'; }),
           "atlasPath must be the plain name of an atlas");
      Picture(pass.atlasPath + "/pass_coin");
      Goods(pass.currencyTypeId);
    });
    Each(season->rewards, [&](const BattlePassRewardsConfig& row) {
      const auto prize = [&](int id) { id < 0 ? Id(season->chests, -id) : Goods(id); };
      Need(season->rewards.Find(row.level) == &row && row.level >= 0 && row.level < int(season->rewards.size()),
           "levels must be counted from 0, with a row for each");
      Need(!row.freeReward.empty() && row.freeRewardCount > 0, "there is no free reward");
      Need(!row.goldenReward.empty() && !row.goldenRewardCount.empty(), "there is no golden reward");
      if (row.level == 0) Alike("goldenReward and their counts", row.goldenReward, row.goldenRewardCount);
      std::ranges::for_each(row.freeReward, prize);
      std::ranges::for_each(row.goldenReward, prize);
    });
    Need(std::ranges::any_of(season->levelUpCoins, [](const auto& row) { return row.level <= 1; }),
         "levelupcoins must begin at level 1");
    Each(season->levelUpCoins, [&](const BattlePassLevelUpCoinsConfig& row) { Need(row.coins > 0, "coins"); });
    Each(season->chests, [&](const BattlePassChestsConfig& chest) {
      Need(!chest.rewards.empty(), "it is empty");
      Picture(chest.Picture());
      for (const int id : chest.rewards) id < 0 ? Id(season->random, -id) : Goods(id);
    });
    Each(season->random, [&](const BattlePassRandomConfig& draw) {
      Need(!draw.rewards.empty(), "there is nothing to draw");
      Need(draw.count.size() <= 2, "count must be [to] or [from, to]");
      Alike("rewards and their weights", draw.rewards, draw.weights);
      Need(std::ranges::any_of(draw.weights, [](int weight) { return weight > 0; }), "nothing has a weight");
      std::ranges::for_each(draw.rewards, [&](int id) { Goods(id); });
    });
    Each(season->bundles, [&](const BattlePassBundlesConfig& bundle) {
      Range("coinRange", bundle.coinRange);
      Id(RavadIvodConfigManager::Instance().ShopList, bundle.shopItemId);
    });
  }
}

}  // namespace larkmoor
