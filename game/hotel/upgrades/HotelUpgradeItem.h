#pragma once
#include <cstdint>
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

struct HotelUpgradeConfig;
struct StorageMapUpgradeItem;

// Where an unlocked facility stands. It reads the save each time; ask the model for a new one in another frame.
class HotelUpgradeItem {
 public:
  HotelUpgradeItem(StorageMapUpgradeItem& saved, const std::vector<const HotelUpgradeConfig*>& rows)
      : saved_(&saved), rows_(&rows) {}

  int Id() const;
  int Level() const;
  int MaxLevel() const;
  bool IsMax() const { return Level() == MaxLevel(); }
  const HotelUpgradeConfig& Config() const;  // of its level, with the price of the next

  bool CanUpgrade() const;  // there is a next level, it isn't on its way, and the player can pay
  bool IsUpgrading() const { return Lasttime() != 0; }
  int64_t Lasttime() const;   // when the delivery began, in seconds by the server's clock
  float SecondsLeft() const;  // of that
  void SetPlaydAnim();

 private:
  friend class HotelUpgradeModel;
  StorageMapUpgradeItem* saved_;
  const std::vector<const HotelUpgradeConfig*>* rows_;
};

}  // namespace larkmoor
