/*
 * Turns payments into progress towards the level's goal, be it coins, likes, satisfied guests or
 * matched rooms, and adds the rewards for love when the sum is asked for.
 */
#include "game/hotel/rehearsal/Takings.h"

#include <algorithm>

#include "game/config/WorldTables.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"

namespace larkmoor {

Takings::Takings(const HotelLevelCollection& level) : level_(level), moreCoinOrders_(level.RemainMoreCoinOrder) {}

void Takings::PayOrder(Patience& patience, const std::vector<int>& prices) {
  Pay(patience, {.prices = prices, .bonus = moreCoinOrders_-- > 0 ? ClientMgr::Instance().CurMap().VIPCheckbouns : 0});
}

void Takings::Pay(Patience& patience, const Bill& bill) {
  const auto mood = size_t(patience.Drops());
  // With prices of 30, 20 and 10, one drop in mood pays 20, and two or more pay 10. The bonus
  // isn't reduced.
  PayCoins(bill.bonus + (bill.prices.empty() ? 0 : bill.prices[std::min(mood, bill.prices.size() - 1)]));
  if (level_.CompleteCondition == eConditionType::Like) gain_ += mood == 0;
  if (level_.CompleteCondition == eConditionType::Satisfaction) gain_ += bill.smile && patience.NeverKeptWaiting();
  if (level_.CompleteCondition == eConditionType::MatchRoom) gain_ += bill.matchedRoom;
  patience.Stop();
}

void Takings::PayCoins(int coins) {
  if (level_.CompleteCondition == eConditionType::Money) gain_ += coins * int(level_.ExtraMoney);
}

int Takings::Gain() const {
  const HotelLevelConfig& row = *level_.HotelLevelConfig;
  int gain = gain_, need = 0;
  for (size_t i = 0; i < row.LoveProcessValue.size(); ++i) {
    need += row.LoveProcessValue[i];
    // Thresholds are running sums, and those reached before don't count again. With steps of 10
    // and 20, going from 5 to 30 love brings both rewards, from 10 to 30 only the second.
    if (level_.Love < need && need <= level_.Love + love_) gain += row.LoveProcessReward[i];
  }
  return gain;
}

}  // namespace larkmoor
