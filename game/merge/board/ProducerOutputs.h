#pragma once
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// What comes out of producers, and where it goes.
class ProducerOutputs : BoardRules {
 public:
  using BoardRules::BoardRules;
  static constexpr int MostHeld = 3;

  // A tap: for a charge and its energy, an item lands on the nearest empty cell. It is the next of the line's preset
  // queue; after that one that has been missing for too long; else it is drawn by weight.
  MergeAnswer OperateItem(int index, RefreshItemSource source = RefreshItemSource::product);

  // Timed producers make what is due, and put what they hold on the cells around them.
  void TimeProductItem(int index);
  void RestoreTimeProduct(int index);  // one more at once

 private:
  int ChooseOutput(const MergeCell& cell) const;
  void RecordProductInfo(const MergeCell& cell, int output);
  bool Hold(const MergeCell& cell);
  void UseUpIfSpent(int index);
};

}  // namespace larkmoor
