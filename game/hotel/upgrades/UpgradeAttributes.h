#pragma once
#include <string>
#include <vector>

namespace larkmoor {

class HotelUpgradeModel;
struct HotelWorldConfig;

// One thing about a facility that its upgrades change, as it is and as it would be.
struct UpgradeAttribute {
  std::string name, icon;  // a text's key, a table's sprite
  bool seconds = false;
  float now = 0, next = 0;
  float nowFill = 0, nextFill = 0;  // 1 is as good as it gets
};

// Times of work first, then at most three of the others.
std::vector<UpgradeAttribute> AttributesOf(const HotelUpgradeModel& upgrades, int id, const HotelWorldConfig& world);

// What players may upgrade, in the table's order, but those that are locked last.
std::vector<int> ListedFacilities(const HotelUpgradeModel& upgrades);

}  // namespace larkmoor
