/*
 * Keeps a coin balance per world in the hotel save; calls without a world take the current one.
 * Adding and spending check the wish first, then go through Change, which writes the new balance
 * by SetCoinByWorldId and reports it. Reading and writing both put the world through
 * ConvertWorldId, so they meet at the same entry.
 */
#include "game/wallet/HotelCoinModel.h"

#include "game/config/HotelConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/WalletEvents.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/analytics/ReportFacts.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/BalanceRules.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

int Here() { return WalletHooks::CurrentWorld(); }

}  // namespace

int HotelCoinModel::CoinNumber() const { return CoinNumberByWorldId(Here()); }

int HotelCoinModel::CoinNumberByWorldId(int worldId) const {
  // -1 is for a number that can't be a world; a world without an entry yet has 0.
  if (worldId < 1) return -1;
  const StorageCoin* coins = HotelSave().coinData.Find(ConvertWorldId(worldId));
  return coins ? coins->GetValue() : 0;
}

BalanceAnswer HotelCoinModel::SetCoin(int count) { return SetCoinByWorldId(Here(), count); }

BalanceAnswer HotelCoinModel::SetCoinByWorldId(int worldId, int count, Announce announce) {
  if (worldId < 1) return BalanceAnswer::Unknown;
  const int world = ConvertWorldId(worldId);
  StorageCoin& coins = HotelSave().coinData.GetOrAdd(world);
  // Read before the write, as listeners get the difference as well: from 100 to 130 they hear 130
  // and 30.
  const int before = coins.GetValue();
  coins.SetValue(count);
  if (announce == Announce::Now) {
    EventDispatcher::DispatchEvent(Events::CHANGE_GOLD, world, coins.GetValue(), coins.GetValue() - before);
  }
  return BalanceAnswer::Done;
}

BalanceAnswer HotelCoinModel::AddCoin(int count, const ItemChangeReasonArgs& reason, Announce announce) {
  return AddCoinByWorldId(Here(), count, reason, announce);
}

BalanceAnswer HotelCoinModel::AddCoinByWorldId(int worldId, int count, const ItemChangeReasonArgs& reason,
                                               Announce announce) {
  const BalanceAnswer answer = worldId < 1 ? BalanceAnswer::Unknown : MayAdd(count);
  if (answer) Change(worldId, count, reason, announce);
  return answer;
}

BalanceAnswer HotelCoinModel::CostCoin(int count, const ItemChangeReasonArgs& reason) {
  return CostCoinByWorldId(Here(), count, reason);
}

BalanceAnswer HotelCoinModel::CostCoinByWorldId(int worldId, int count, const ItemChangeReasonArgs& reason) {
  // The world is tested first, so the -1 for a bad one never reaches MayCost as a balance.
  const BalanceAnswer answer = worldId < 1 ? BalanceAnswer::Unknown : MayCost(count, CoinNumberByWorldId(worldId));
  if (answer) {
    Change(worldId, -count, reason, Announce::Now);
    EventDispatcher::DispatchEvent(Events::CostCoin, count);
  }
  return answer;
}

// Expects a checked world and amount; `change` is negative for spending. The balance is read again
// after the write, so the report carries what was stored.
void HotelCoinModel::Change(int worldId, int change, const ItemChangeReasonArgs& reason, Announce announce) {
  SetCoinByWorldId(worldId, Changed(CoinNumberByWorldId(worldId), change), announce);
  LarkmoorBiManager::SendItemChangeEvent("Coin", change, CoinNumberByWorldId(worldId), reason);
}

int HotelCoinModel::ConvertWorldId(int worldId) const {
  const HotelWorldConfig* world = HotelConfigManager::Instance().HotelWorldConfigs.Find(worldId);
  // Activity worlds use the latest world's coins. If that number isn't above 0, the current world
  // stands in; a world without a config keeps its own number.
  if (world && world->IsActivityWorld) {
    worldId = WalletHooks::LatestWorld();
  }
  return worldId > 0 ? worldId : Here();
}

int HotelCoinModel::ForADiamond() const {
  const auto& worlds = HotelConfigManager::Instance().HotelWorldConfigs;
  const HotelWorldConfig* world = worlds.Find(ConvertWorldId(Here()));
  // Falls back to the first config, so the table must not be empty.
  return (world ? *world : worlds[0]).CurrencyRatio;
}

// Just a function is stored here; the model is asked when the hook is called.
FILL_HOOK(ReportFacts::Coin, [] { return HotelCoinModel::Instance().CoinNumber(); });

}  // namespace larkmoor
