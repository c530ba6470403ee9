#include "game/events/battle_pass/BattlePassActivityModel.h"

#include <algorithm>

#include "engine/platform/Preferences.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/TextParse.h"
#include "game/core/WeightedSelection.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/seasons/EasterActivitModel.h"
#include "game/events/seasons/SeasonRoom.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/UIManager.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

using State = Activity::State;

constexpr int CoinsForADiamond = 100;

// What the player took part in last: "id,end,told".
struct LastRun {
  std::string id;
  int64_t end = 0;
  bool told = true;
};

LastRun ReadLastRun() {
  const std::string text = HotelSave().lastBattlePassInfo;
  const size_t end = text.find(','), told = text.rfind(',');
  if (end == told) return {};
  return {text.substr(0, end), CommonUtils::Parse<int64_t>(text.substr(end + 1, told - end - 1)),
          text.substr(told + 1) != "0"};
}

void Write(const LastRun& run) {
  HotelSave().lastBattlePassInfo = Format("{0},{1},{2}", run.id, run.end, int(run.told));
}

constexpr char SeenKey[] = "BattlePassSeen";  // "id,level,coins,golden"

std::optional<BattlePassActivityModel::Standing> ReadSeen(const std::string& id) {
  const std::vector<std::string> parts = CommonUtils::Split(engine::Preferences::Shared().GetText(SeenKey), ',');
  if (parts.size() != 4 || parts[0] != id) return {};
  return BattlePassActivityModel::Standing{CommonUtils::Parse<int>(parts[1]), CommonUtils::Parse<int>(parts[2]),
                                           parts[3] != "0"};
}

void Note(const Season& season) { Write({season.ActivityId, season.RewardEndTime, false}); }

}  // namespace

REGISTER(ItemKind, eBoosterType::BattlePassCoin, [](const HotelItemConfig&, int count, const ItemChangeReasonArgs&) {
  BattlePassActivityModel::Instance().AddCoin(count);
  return BattlePassActivityModel::Instance().IsOn();
});

void BattlePassActivityModel::Follow(Season& season) {
  season_ = &season;
  SetSeen(ReadSeen(season.ActivityId).value_or(standing()));
  const LastRun last = ReadLastRun();
  const bool wrongDate = last.end > season.RewardEndTime;  // had it
  if (last.told || last.id == season.ActivityId || wrongDate) Note(season);
  OwePrizes();
}

Season& BattlePassActivityModel::carrier() const { return season_ ? *season_ : EasterActivitModel::Instance(); }
bool BattlePassActivityModel::IsOn() const { return state() == State::Open || state() == State::InReward; }

bool BattlePassActivityModel::TryOpenLastActivityEndWindow() {
  const LastRun last = ReadLastRun();
  const bool running = IsOn() && last.id == carrier().ActivityId;
  if (last.told || running || Activity::Now() < last.end) return false;
  IsOn() ? Note(carrier()) : Write({last.id, last.end, true});
  return bool(UIManager::Instance().OpenWindow(SeasonRoom::End));
}

BattlePassActivityModel::Standing BattlePassActivityModel::standing() const {
  return {storage().level, storage().coins, goldenTicketState()};
}

void BattlePassActivityModel::SetSeen(const Standing& standing) {
  seen_ = standing;
  engine::Preferences::Shared().SetText(
      SeenKey, Format("{0},{1},{2},{3}", carrier().ActivityId, standing.level, standing.coins, int(standing.golden)));
}

int BattlePassActivityModel::GetLevelUpCoins(int level) const {
  const BattlePassLevelUpCoinsConfig* last = nullptr;
  for (const auto& row : config().levelUpCoins) {
    const bool counts = row.level <= level || level > maxLevel();  // the golden chest has the last row
    if (counts && (!last || row.level >= last->level)) last = &row;
  }
  return last ? last->coins : 0;
}

BattlePassActivityModel::Standing BattlePassActivityModel::After(int coins) const {
  Standing then = standing();
  if (coins > 0 && then.level > maxLevel()) {
    then.coins = std::max(then.coins, std::min(then.coins + coins, GetLevelUpCoins(then.level)));
    return then;
  }
  for (then.coins += coins; then.level <= maxLevel() && then.coins >= GetLevelUpCoins(then.level); ++then.level)
    then.coins -= GetLevelUpCoins(then.level);
  while (then.coins < 0 && then.level > 1) then.coins += GetLevelUpCoins(--then.level);
  then.coins = std::max(then.coins, 0);
  return then;
}

int BattlePassActivityModel::CoinsToPrize(int level) const {
  const Standing now = standing();
  int coins = -now.coins;
  for (int below = now.level; below <= level; ++below) coins += GetLevelUpCoins(below);
  return std::max(coins, 0);
}

int BattlePassActivityModel::AddCoin(int count) {
  if (count == 0 || !IsOn()) return 0;
  StorageBattlePassActivity& run = storage();
  const Standing before = standing(), then = After(count);
  const int gained = then.level - run.level;
  if (count > 0 && before.level > maxLevel()) count = then.coins - before.coins;  // the chest holds no more
  if (count == 0) return 0;
  run.totalCoins = std::max(run.totalCoins + count, 0);
  run.coins = then.coins;
  run.level = then.level;
  OwePrizes();
  if (const int diamonds = DiamondsFor(then) - DiamondsFor(before); diamonds > 0)
    Chest().Add({{ResourceId::Diamond, diamonds}}, Late());
  if (gained > 0) HotelBI::SendGameEvent(HotelEventType::GameEventBattlepassLevleup, {then.level - 1});
  EventDispatcher::DispatchEvent(Events::EventBattlePassCoinsFly, count);
  EventDispatcher::DispatchEvent(Events::OnBattlePassProgressChange);
  return gained;
}

BattlePassActivityModel::RewardState BattlePassActivityModel::GetRewardState(int level, bool golden,
                                                                             const Standing& at) const {
  if (golden && !at.golden) return RewardState::Locked;
  if (level < 0 || level >= at.level || level > maxLevel()) return RewardState::NotReached;
  return Prize(level, golden) ? RewardState::Claimable : RewardState::Claimed;
}

bool BattlePassActivityModel::hasUnclaimedReward() const {
  if (!IsOn()) return false;
  for (int level = 0; level <= maxLevel(); ++level) {
    for (const bool golden : {false, true})
      if (GetRewardState(level, golden) == RewardState::Claimable) return true;
  }
  return goldenChestState();
}

int BattlePassActivityModel::NextReward() const {
  for (const bool golden : {true, false}) {
    for (int level = 0; level <= maxLevel(); ++level)
      if (GetRewardState(level, golden) == RewardState::Claimable) return level;
  }
  return std::min(standing().level, maxLevel());
}

Rewards::Items BattlePassActivityModel::GetRewards(const BattlePassRewardsConfig& row, bool golden) {
  if (golden && row.level == 0) return ItemData::Zip(row.goldenReward, row.goldenRewardCount);
  if (golden) return {{row.goldenReward.front(), row.goldenRewardCount.front()}};
  return {{row.freeReward.front(), row.freeRewardCount}};
}

const BattlePassChestsConfig* BattlePassActivityModel::ChestOf(int reward) const {
  return reward < 0 ? config().chests.Find(-reward) : nullptr;
}

Rewards::Items BattlePassActivityModel::Draw(const BattlePassChestsConfig& chest) const {
  Rewards::Items items = ItemData::Zip(chest.rewards, chest.Counts());
  for (ItemData& item : items) {
    if (item.id >= 0) continue;
    const BattlePassRandomConfig& draw = *config().random.Find(-item.id);
    const int which = WeightedSelectionIndex(draw.weights, [](int weight) { return weight; });
    item = {draw.rewards[size_t(which)], int(GameRandom().Int(draw.Least(), draw.Most() + 1))};
  }
  return items;
}

Rewards::Items BattlePassActivityModel::ClaimRewards(int level, bool golden) {
  if (!IsOn() || GetRewardState(level, golden) != RewardState::Claimable) return {};
  carrier().Report(CommonOpsEventAction::Reward, {standing().level - 1, golden ? "golden" : "free"});
  return Rewards::Grant(Prize(level, golden).Take(), {BiEventBellcrest::ItemChangeReason::GameEventEasterdayRewards});
}

OwedPrize BattlePassActivityModel::Prize(int level, bool golden) const {
  return {carrier().ActivityId, carrier().ActivityType, Format("{0} {1}", golden ? "golden" : "free", level)};
}

// Older versions noted in the run what was claimed, and owed all else in one sum, the golden chest with it.
void BattlePassActivityModel::OwePrizes() const {
  if (!IsOn()) return;
  const bool first = !Prize(0, false).WasAdded();
  for (const BattlePassRewardsConfig& row : config().rewards) {
    for (const bool golden : {false, true}) {
      const OwedPrize prize = Prize(row.level, golden);
      if (row.level >= storage().level || (golden && !goldenTicketState()) || prize.WasAdded()) continue;
      const auto& claimed = golden ? storage().claimedGoldenRewards : storage().claimedRewards;
      const Rewards::Items items = GetRewards(row, golden);
      const BattlePassChestsConfig* chest = ChestOf(items.front().id);
      prize.Add(claimed.Has(row.level) ? Rewards::Items() : chest ? Draw(*chest) : items, Late());
    }
  }
  if (const int diamonds = first ? DiamondsFor(standing()) : 0) Chest().Add({{ResourceId::Diamond, diamonds}}, Late());
}

int64_t BattlePassActivityModel::luckyDaysLastTime() const {
  if (state() != State::Open) return 0;
  const BattlePassConfig& row = config().activity();
  const int64_t now = carrier().GetStateTime() / 1000;
  for (size_t i = 0; i < std::min(row.luckyDaysOpenTime.size(), row.luckyDaysTime.size()); ++i) {
    const int64_t since = now - row.luckyDaysOpenTime[i];
    if (since > 0 && since < row.luckyDaysTime[i])
      return std::min((row.luckyDaysTime[i] - since) * 1000, int64_t(carrier().GetStateLastTime()));
  }
  return 0;
}

int BattlePassActivityModel::luckyDaysRewardRate() const {
  return luckyDaysLastTime() > 0 ? std::max(config().activity().luckyDaysRewardsRate, 1) : 1;
}

int BattlePassActivityModel::DiamondsFor(const Standing& standing) const {
  return standing.level > maxLevel() ? standing.coins / CoinsForADiamond : 0;
}

int BattlePassActivityModel::GoldenChest() const {
  const Rewards::Items held = Chest().Items();
  return held.empty() ? 0 : held.front().count;
}

Rewards::Items BattlePassActivityModel::ClaimGoldenChestReward() {
  if (!goldenChestState()) return {};
  storage().coins = 0;
  return Rewards::Grant(Chest().Take(), {BiEventBellcrest::ItemChangeReason::ActivityReward});
}

bool BattlePassActivityModel::goldenTicketState() const { return storage().goldenTicketState > 0; }

void BattlePassActivityModel::OnBuyGoldenTicket() {
  if (goldenTicketState()) return;
  storage().goldenTicketState = storage().level + 1;
  storage().isBoughtVIP = true;
  OwePrizes();
  HotelBI::SendGameEvent(HotelEventType::GameEventBattlepassSuccess, {int(storage().level)});
  EventDispatcher::DispatchEvent(Events::EventBattlePassBuyGoldenTicket);
}

}  // namespace larkmoor
