#pragma once
#include <vector>

#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// What happens when an item is dropped on a cell. A merge opens the boxes around it, and may bring a bubble, or
// experience and an offer.
class MergeMoves : BoardRules {
 public:
  using BoardRules::BoardRules;

  enum class Drop {
    Home,  // nothing happens
    Swap,  // or move, to an empty cell
    Merge,
    Wildcard,  // raises the target by a level; the player is asked first
    Deliver,   // the target takes it in: see BoardKind
  };
  bool CanCarry(int index) const;
  Drop Judge(int from, int to) const;
  Drop Make(int from, int to);  // what Judge says

  // Two cells whose second can be merged onto the first; empty if there are none. With `webbed`, only a
  // pair that frees an item; else only two free ones. An id above 0 allows only that item.
  std::vector<int> FindTipsByType(bool webbed, int onlyId = NoItem) const;

 private:
  void Merge(int from, int to, RefreshItemSource source);
  bool TryOpenBoxes(int index);
  bool MergeToProdcutExp(int index);
};

}  // namespace larkmoor
