/*
 * Keeps the start of a cool-down in one of two saved maps, picked by its type, and the length of
 * an interval in a third. IsCooling compares the start with the clock when asked, so an ended
 * entry stays until it is overwritten or removed.
 */
#include "game/ads/CoolingTimeManager.h"

#include "game/core/TimeText.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor::CoolingTimeManager {
namespace {

auto& Starts(CDType type) {
  StorageCoolTime& saved = HotelSave().coolTimeData;
  return type == CDType::OtherDay ? saved.otherDay : saved.lossTime;
}

}  // namespace

void UpdateCoolTime(CDType type, const std::string& key, int64_t start, int64_t interval) {
  Starts(type).Set(key, start);
  if (type == CDType::LossTime) HotelSave().coolTimeData.intervalTime.Set(key, interval);
}

bool IsCooling(CDType type, const std::string& key) {
  if (!Starts(type).Has(key)) return false;
  const int64_t start = Starts(type).Get(key);
  if (type == CDType::OtherDay) return CommonUtils::IsSameDayWithToday(start);
  // A start of 10,000 with an interval of 5,000 cools up to 14,999 and is over at 15,000.
  return Utils::TotalMilliseconds() - start < GetIntervalTime(key);
}

void RemoveCooling(CDType type, const std::string& key) { Starts(type).Remove(key); }

int64_t GetIntervalTime(const std::string& key) { return HotelSave().coolTimeData.intervalTime.Get(key); }

}  // namespace larkmoor::CoolingTimeManager
