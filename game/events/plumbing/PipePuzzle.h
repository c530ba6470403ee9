#pragma once
#include <algorithm>

#include "game/events/plumbing/MergePlumbingTaskManager.h"

namespace larkmoor {

// The puzzle of one order, and what the player has laid into it so far. The items stay on the board until the order is
// filled, so nothing is lost when the player leaves it as it is.
class PipePuzzle {
 public:
  static constexpr int Places = 9, Nothing = 0;
  enum class State {
    Lacking,  // the board doesn't hold all that the order asks for
    Open,
    Solved,
  };

  PipePuzzle() = default;
  explicit PipePuzzle(const TaskItemConfig& order);

  State Now() const;
  int Inlet() const { return puzzle_.inlet; }
  int Piece(int place) const { return puzzle_.pieces[place]; }
  bool IsSlot(int place) const { return puzzle_.slots[place]; }
  int At(int place) const { return laid_[place]; }
  bool Fits(int place) const { return Fits(laid_[place], place); }
  int PlaceOf(int item) const;  // where it lies, or -1

  // From the board or from another slot. False if there is no free slot, or the puzzle isn't open.
  bool Lay(int item, int place);
  void TakeOut(int item) { std::ranges::replace(laid_, item, int(Nothing)); }

  // For who doesn't puzzle: an item that waits, and a free slot that it fits; or one that lies in the way, and -1.
  // Items of 0: there is nothing to lay.
  struct Hint {
    int item, place;
  };
  Hint NextMove() const;

 private:
  bool Fits(int item, int place) const;

  ItemCounts demands_;
  MergePlumbingTaskManager::Puzzle puzzle_{};
  std::array<int, Places> laid_{};
};

}  // namespace larkmoor
