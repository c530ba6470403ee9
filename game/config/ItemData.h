#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/config/ResourceId.h"

namespace larkmoor {

// So many of one thing: a price, or a reward. Tables write it as "102,50", and several as "101,5;102,10".
struct ItemData {
  int id = 0;
  int count = 0;
  bool operator==(const ItemData&) const = default;

  // "" and "0" are nothing. What is no number is named in the log, and reads as 0.
  static ItemData Parse(std::string_view text);
  static std::vector<ItemData> ParseList(std::string_view text);
  // From two columns side by side, as they stand; an item without a count is left out.
  static std::vector<ItemData> Zip(const std::vector<int>& ids, const std::vector<int>& counts);

  static std::string GetValueTextFormat(const ItemData& data);  // "1,250"; "2h" for seconds of endless energy
};

}  // namespace larkmoor
