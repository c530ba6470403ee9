#pragma once
#include "game/events/battle_pass/BattlePassTables.h"
#include "game/events/seasons/Season.h"
#include "game/rewards/OwedPrize.h"

namespace larkmoor {

struct StorageBattlePassActivity;

// The pass of the season that runs. Furniture for the season's room earns its coins, coins raise the level, and each
// level has a prize on two tracks: a free one, and a golden one for those who have the ticket. What comes in beyond the
// last level fills the golden chest, which opens when the season is over.
class BattlePassActivityModel : public Manager<BattlePassActivityModel> {
 public:
  void Follow(Season& season);  // it has opened
  Season& carrier() const;      // the season that runs, or else the last one
  const BattlePassConfigManager& config() const { return carrier().tables(); }
  StorageBattlePassActivity& storage() const { return carrier().Record(); }
  Activity::State state() const { return carrier().state(); }
  bool IsOn() const;                    // also while it only pays
  bool TryOpenLastActivityEndWindow();  // tells once that a run is over in which the player took part

  // --- Levels, from 1; one above the last means that only the chest is left
  struct Standing {
    int level = 1, coins = 0;  // towards the next level
    bool golden = false;       // with the ticket
    bool operator==(const Standing&) const = default;
  };
  Standing standing() const;
  int maxLevel() const { return config().activity().maxLevel; }
  int GetLevelUpCoins(int level) const;
  Standing After(int coins) const;                // where so many more would lead
  int CoinsToPrize(int level) const;              // that are still missing
  int AddCoin(int count);                         // how many levels that has brought, or taken
  const Standing& Seen() const { return seen_; }  // by the player, on the pass itself
  void SetSeen(const Standing& standing);

  // --- Prizes. That of a level waits from the next level on.
  enum class RewardState { Locked, NotReached, Claimable, Claimed };
  RewardState GetRewardState(int level, bool golden) const { return GetRewardState(level, golden, standing()); }
  RewardState GetRewardState(int level, bool golden, const Standing& at) const;  // as it was there
  bool hasUnclaimedReward() const;
  int NextReward() const;  // the level whose prizes come next: the first that waits, or else the one to reach
  static Rewards::Items GetRewards(const BattlePassRewardsConfig& row, bool golden);  // as shown: a chest is one thing
  const BattlePassChestsConfig* ChestOf(int reward) const;                            // none for other things
  Rewards::Items ClaimRewards(int level, bool golden);                                // what the player has got
  void OwePrizes() const;                                                             // those that have been reached

  // --- Lucky days, if the season's tables have any
  int64_t luckyDaysLastTime() const;  // until the present ones end, in milliseconds; else 0
  int luckyDaysRewardRate() const;

  // --- The golden chest: a diamond for each hundred coins
  int GoldenChest() const;  // what it holds
  bool goldenChestState() const { return state() == Activity::State::InReward && GoldenChest() > 0; }
  Rewards::Items ClaimGoldenChestReward();

  // --- The golden ticket
  bool goldenTicketState() const;
  void OnBuyGoldenTicket();

 private:
  OwedPrize Prize(int level, bool golden) const;
  OwedPrize Chest() const { return {carrier().ActivityId, carrier().ActivityType}; }
  OwedPrize::Late Late() const { return {carrier().RewardEndTime, "season_late_prizes"}; }
  int DiamondsFor(const Standing& standing) const;
  Rewards::Items Draw(const BattlePassChestsConfig& chest) const;

  Season* season_ = nullptr;
  Standing seen_;
};

}  // namespace larkmoor
