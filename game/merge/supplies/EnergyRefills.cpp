/*
 * Gives energy for diamonds or for a video, at steps read from the GemForEnergy table. Two
 * counters in the hotel save, one for purchases and one for videos, pick the step. They share one
 * time stamp, so a new day sets both back to zero. Quotes and grants reach the counters through
 * Today, which does that reset first.
 */
#include "game/merge/supplies/EnergyRefills.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/merge/board/BoardClock.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/wallet/HotelDiamondModel.h"

namespace larkmoor::EnergyRefills {
namespace {

using BiEventLarkmoor::ItemChangeReason;

StorageWatchRV& Today() {
  StorageWatchRV& counts = HotelSave().watchRV;
  if (counts.recoverEnergyTime != 0 && !BoardClock::IsToday(counts.recoverEnergyTime)) {
    counts.diamondsCount = 0;
    counts.recoverEnergyCount = 0;
    counts.recoverEnergyTime = 0;
  }
  return counts;
}

// The column's value for the purchase after so many; the last that it has holds for all further ones.
int Next(int GemForEnergy::*column, int made) {
  // The rows must stand in order of DailyPurchaseCount. With values 10, 20 and 40 for purchases 1
  // to 3, made = 1 stops at 20; made = 7 meets no such row and keeps 40.
  int value = 0;
  for (const GemForEnergy& row : RavadIvodConfigManager::Instance().GemForEnergyList) {
    if (row.*column < 1) continue;
    value = row.*column;
    if (row.DailyPurchaseCount == made + 1) break;
  }
  return value;
}

// The stamp lets Today notice a change of day; while it is 0, the counts are left as they are.
Rewards::Items Grant(Saved<int32_t>& count, int energy, ItemChangeReason reason) {
  ++count;
  HotelSave().watchRV.recoverEnergyTime = ServerNow();
  return Rewards::Grant({{ResourceId::EnergyItem, energy}}, {reason});
}

}  // namespace

int DiamondPrice() { return Next(&GemForEnergy::GemCost, Today().diamondsCount); }
int ForVideo() { return Next(&GemForEnergy::EnergyRecover, Today().recoverEnergyCount); }

Rewards::Items Buy() {
  if (!HotelDiamondModel::Instance().CostDiamond(DiamondPrice(), ItemChangeReason::ShopBuyEnergy)) return {};
  return Grant(Today().diamondsCount, ForDiamonds, ItemChangeReason::ShopBuyEnergy);
}

Rewards::Items TakeForVideo() {
  const int energy = ForVideo();
  return energy > 0 ? Grant(Today().recoverEnergyCount, energy, ItemChangeReason::AdEnergy) : Rewards::Items();
}

}  // namespace larkmoor::EnergyRefills
