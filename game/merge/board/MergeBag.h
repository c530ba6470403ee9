#pragma once
#include <optional>
#include <vector>

#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// Where the player puts items of the main board aside, with their charges and clocks. It grows by slots for coins and
// for videos; the weekly card brings six more. Changes are told by MERGE_BAG_REFRESH.
class MergeBag : BoardRules {
 public:
  using BoardRules::BoardRules;
  enum Pocket { Ordinary, Vip };
  static constexpr int VipCapacity = 6;

  std::vector<int> Items(Pocket pocket) const;  // their ids, slot by slot
  int GetBagCount() const;
  int GetBagCapacity() const;

  MergeAnswer Store(int cell);  // into the VIP pocket once the other is full
  MergeAnswer UseBgItem(int slot, Pocket pocket = Ordinary);
  void KeepWithinTables();
  void FreeVipBagItems();  // to the reward list, if the weekly card has run out

  std::optional<int> SlotPrice() const;  // in coins; none once all are bought
  MergeAnswer BuySlot();

  // The next slot for videos. Only one opens in a day.
  struct VideoSlot {
    int number, watched, needed;
    bool waitsForTomorrow;
  };
  std::optional<VideoSlot> NextVideoSlot() const;
  bool CountVideo();  // whether that has opened it
};

}  // namespace larkmoor
