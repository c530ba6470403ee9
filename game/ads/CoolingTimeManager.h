#pragma once
#include <cstdint>
#include <string>

// Cool-downs by name, in the save. All times are milliseconds of the device's clock.
namespace larkmoor::CoolingTimeManager {

enum class CDType {
  OtherDay,  // until the device's date changes
  LossTime   // until the interval has passed
};

void UpdateCoolTime(CDType type, const std::string& key, int64_t start, int64_t interval = 0);
bool IsCooling(CDType type, const std::string& key);
void RemoveCooling(CDType type, const std::string& key);
int64_t GetIntervalTime(const std::string& key);  // 0 if it has none

}  // namespace larkmoor::CoolingTimeManager
