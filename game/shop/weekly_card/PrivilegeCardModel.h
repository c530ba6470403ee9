#pragma once
#include <cstdint>

#include "game/core/Manager.h"

namespace larkmoor {

struct PrivilegeCardBase;

// The weekly card. While it runs there is more room for energy and in the bag. One that is bought meanwhile adds
// another period. Times are seconds by the server's clock.
class PrivilegeCardModel : public Manager<PrivilegeCardModel> {
 public:
  static constexpr char Window[] = "Merge/MergeAdsWeeklyCard";

  bool WeeklyCardIsActive() const { return WeeklyCardGetLeftTime() > 0; }
  int64_t WeeklyCardGetLeftTime() const;   // seconds
  const PrivilegeCardBase* Offer() const;  // the first card has a price of its own
  bool BuyWeeklyPrivilege();               // for the store, which gives its goods; false without a table

  // At first, and then from each Friday evening on.
  bool ShouldAutoPopWeeklyCardView() const;

  bool IsRemoveInterAds() const;
};

}  // namespace larkmoor
