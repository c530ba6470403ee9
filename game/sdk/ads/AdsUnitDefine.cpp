#include "game/sdk/ads/AdsUnitDefine.h"

#include <algorithm>
#include <tuple>

namespace larkmoor {

void AdDispatcher::SortAdUnits(std::vector<AdsUnitDefine>& units) {
  std::stable_sort(units.begin(), units.end(), [](const AdsUnitDefine& a, const AdsUnitDefine& b) {
    return std::tie(a.m_EcpmFloor, a.m_Weight) > std::tie(b.m_EcpmFloor, b.m_Weight);
  });
}

std::optional<AdsUnitDefine> AdDispatcher::PickAdsUnitDefine(std::vector<AdsUnitDefine>& units, bool remove) {
  if (units.empty()) return {};
  SortAdUnits(units);
  AdsUnitDefine best = units.front();
  if (remove) units.erase(units.begin());
  return best;
}

}  // namespace larkmoor
