#pragma once
#include <vector>

#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

class MergeBoard;

// After a few quiet seconds, two items that can be merged make themselves known; those that free a webbed one first.
class BoardHints {
 public:
  explicit BoardHints(MergeBoard& board) : board_(board) {}

  // The pair of cells, a webbed one first. Empty without one.
  const std::vector<int>& mergeTipList() const { return pair_; }
  void AutoTips(bool force);   // looks for one now; with force, even if there is one
  int specialTipsId = NoItem;  // a guide allows only this item; merging it ends the guide's step

  void Restart();
  void Tick();
  void Touched();
  void CellChanged(int index);
  void Merged(int id);

 private:
  void SetPair(std::vector<int> pair);

  MergeBoard& board_;
  std::vector<int> pair_;
  double quietSince_ = 0;
};

}  // namespace larkmoor
