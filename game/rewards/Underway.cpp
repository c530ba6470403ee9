#include "game/rewards/Underway.h"

#include <algorithm>
#include <cstdint>
#include <limits>
#include <map>
#include <utility>

#include "game/wallet/HotelItemModel.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

std::map<int, int64_t>& Amounts() {
  static auto& amounts = *new std::map<int, int64_t>;  // outlives whatever is still in the air at the end
  return amounts;
}

// Each world's coins go to a purse of their own.
int CounterOf(int itemId) {
  const int balance = HotelItemModel::Instance().BalanceIdOf(itemId);
  return balance == ResourceId::Coin ? UserData::LocalId(itemId) : balance;
}

}  // namespace

Underway::Underway(ItemData item) : item_{CounterOf(item.id), std::max(item.count, 0)} {
  Amounts()[item_.id] += item_.count;
}

Underway::Underway(Underway&& other) noexcept : item_(std::exchange(other.item_, {})) {}

void Underway::Arrive(int count) {
  count = std::min(count, item_.count);
  item_.count -= count;
  Amounts()[item_.id] -= count;
}

int Underway::To(int balanceId) {
  return int(std::min<int64_t>(Amounts()[balanceId], std::numeric_limits<int>::max()));
}

int Underway::Shown(int balanceId) { return std::max(0, UserData::Instance().GetRes(balanceId) - To(balanceId)); }

}  // namespace larkmoor
