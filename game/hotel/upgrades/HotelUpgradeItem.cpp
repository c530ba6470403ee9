/*
 * Puts a facility's saved state beside its table rows: the clamped level picks the row, the row
 * gives price and duration, and a delivery's progress is worked out from the saved start whenever
 * it is asked for.
 */
#include "game/hotel/upgrades/HotelUpgradeItem.h"

#include <algorithm>

#include "game/config/MapTables.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"

namespace larkmoor {

int HotelUpgradeItem::Id() const { return saved_->id; }

// The table may have lost levels since the save was written.
int HotelUpgradeItem::Level() const { return std::clamp<int>(saved_->level, 0, MaxLevel()); }

int HotelUpgradeItem::MaxLevel() const { return int(rows_->size()) - 1; }

const HotelUpgradeConfig& HotelUpgradeItem::Config() const { return *(*rows_)[size_t(Level())]; }

bool HotelUpgradeItem::CanUpgrade() const {
  return !IsMax() && !IsUpgrading() && HotelCoinModel::Instance().CoinNumber() >= Config().Coins &&
         HotelDiamondModel::Instance().DiamondNumber() >= Config().Diamond;
}

int64_t HotelUpgradeItem::Lasttime() const { return saved_->lasttime; }

// A delivery of 600 s begun 450 s ago has 150 left. The clamp yields 0 once it is overdue, and the
// full time if the clock stands before the start.
float HotelUpgradeItem::SecondsLeft() const {
  if (!IsUpgrading()) return 0;
  const float whole = Config().DeliveryTime;
  const int64_t passed = ToSavedSeconds(ServerNow()) - Lasttime();
  return std::clamp(whole - float(passed), 0.f, std::max(whole, 0.f));
}

void HotelUpgradeItem::SetPlaydAnim() { saved_->isPlayAnim = true; }

}  // namespace larkmoor
