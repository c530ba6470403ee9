#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "game/config/ConfigModule.h"

namespace larkmoor {

// A season and its pass. Only the first row counts.
struct BattlePassConfig {
  RECORD(BattlePassConfig)
  FIELD(id, int) = 0;
  FIELD(openType, std::vector<int>);  // for whom, see ActivityModel::CheckOpenType
  FIELD(openTypeParam, std::vector<int>);
  FIELD(maxLevel, int) = 1;             // beyond it lies the golden chest
  FIELD(currencyTypeId, int) = 0;       // the item that guests bring and places cost
  FIELD(currencyDiamondRate, int) = 1;  // how many of them a diamond buys
  FIELD(coinsForPresent, int) = 50;     // that each brings the pass once no furniture does
  FIELD(decoRoomId, int) = 0;
  FIELD(atlasPath, std::string);               // the pictures of its windows: "easter"
  FIELD(luckyDaysOpenTime, std::vector<int>);  // lucky days: from so many seconds after the start...
  FIELD(luckyDaysTime, std::vector<int>);      // ... for so many
  FIELD(luckyDaysRewardsRate, int) = 1;        // only shown: nothing is multiplied
  FIELD(goldenTicketShopItem, int) = 0;        // 0: the offer to the player's group, "bundlesakura"
  FIELD(goldenTicketBundle,
        std::vector<int>);  // more room for energy; more guests and more seconds, which no level gives yet
};

// What it takes to leave a level, and each one above it up to the next level that has a row.
struct BattlePassLevelUpCoinsConfig {
  RECORD(BattlePassLevelUpCoinsConfig)
  FIELD(level, int) = 0;
  FIELD(coins, int) = 0;
};

// Levels for money.
struct BattlePassBundlesConfig {
  RECORD(BattlePassBundlesConfig)
  FIELD(id, int) = 0;
  FIELD(name, std::string);
  FIELD(coinRange, std::vector<int>);  // offered to those who have gathered so many in all
  FIELD(location, int) = 0;            // its place in the window, from 1
  FIELD(rewardCoins, int) = 0;
  FIELD(shopItemId, int) = 0;
};

// The prizes of a level. One below 0 is a chest: -4 is row 4.
struct BattlePassRewardsConfig {
  RECORD(BattlePassRewardsConfig)
  FIELD(level, int) = 0;
  FIELD(freeReward, std::vector<int>);  // only the first
  FIELD(freeRewardCount, int) = 0;
  FIELD(goldenReward, std::vector<int>);  // all of level 0, the first of others
  FIELD(goldenRewardCount, std::vector<int>);
};

// One below 0 is a draw: -2 is row 2 of `random`.
struct BattlePassChestsConfig {
  RECORD(BattlePassChestsConfig)
  FIELD(id, int) = 0;
  FIELD(rewards, std::vector<int>);
  FIELD(rewardCount, std::vector<int>);  // 1 where it ends too soon
  FIELD(atlas, std::string);             // that its picture lies in; without it `icon` tells where
  FIELD(icon, std::string);
  FIELD(boxType, int) = 0;  // ChestType
  std::string Picture() const { return atlas.empty() ? icon : atlas + "/" + icon; }
  std::vector<int> Counts() const {
    std::vector<int> counts = rewardCount;
    counts.resize(rewards.size(), 1);
    return counts;
  }
};

struct BattlePassRandomConfig {
  RECORD(BattlePassRandomConfig)
  FIELD(id, int) = 0;
  FIELD(rewards, std::vector<int>);
  FIELD(weights, std::vector<int>);
  FIELD(count, std::vector<int>);  // from, to, or the other way round; one alone: from 1 to that; none: 1
  int Least() const { return count.size() > 1 ? std::max(std::min(count[0], count[1]), 1) : 1; }
  int Most() const { return count.empty() ? 1 : std::max(std::ranges::max(count), 1); }
};

struct BattlePassConstsConfig {
  RECORD(BattlePassConstsConfig)
  FIELD(id, int) = 0;
  FIELD(value, std::string);
};

// The tables of one season. The schedule may bring others for a run.
class BattlePassConfigManager : public ConfigModule {
 public:
  // Of `consts`. Texts stand there by their keys: one for each of the ticket's boosts, and what a prize answers that
  // hasn't been reached.
  enum Const {
    BoostText = 6,
    NotReachedText = 9,
    SecondsOfBar = 102,
    SecondsOfTrail = 105,
    GiftBagDays = 304,
    RandomEggMin,
    RandomEggMax,
    ActivityCoinMul
  };

  enum Season { Easter, Blossom };
  static BattlePassConfigManager& Of(Season season);

  const BattlePassConfig& activity() const { return activities[0]; }
  int GetConst(int id, int fallback) const;
  float GetSeconds(int id, float fallback) const;
  std::string GetText(int id, const std::string& fallback) const;

  ConfigTable<BattlePassConfig> activities{*this, "activityconfig"};
  ConfigTable<BattlePassLevelUpCoinsConfig> levelUpCoins{*this, "levelupcoins"};
  ConfigTable<BattlePassBundlesConfig> bundles{*this, "bundles"};
  ConfigTable<BattlePassRewardsConfig> rewards{*this, "rewards"};  // from level 0 without a gap
  ConfigTable<BattlePassChestsConfig> chests{*this, "chests"};
  ConfigTable<BattlePassRandomConfig> random{*this, "random"};
  ConfigTable<BattlePassConstsConfig> consts{*this, "consts"};

 private:
  BattlePassConfigManager(const char* season);
};

}  // namespace larkmoor
