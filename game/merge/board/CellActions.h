#pragma once
#include <memory>

#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

// What the player can do with one item besides moving it.
class CellActions : BoardRules {
 public:
  explicit CellActions(MergeManager& board);
  ~CellActions();

  enum class Payment { Balance, Video, Guide };  // the last two cost nothing
  struct Price {
    enum Currency { None, Diamonds, Coins } currency = None;
    int amount = 0;
    explicit operator bool() const { return currency != None; }
  };

  // Energy, coins, diamonds and experience go to the player; a time skip shortens every wait on the board.
  bool CanUse(int index) const;
  MergeAnswer DoUseItem(int index);

  // The best producer of a protected line can't be sold. The last sale can be taken back for its coins: the item
  // returns as it was, to its cell or the nearest empty one.
  bool IsCanSold(int index) const;  // of a protected line, only what a producer on the board makes needless
  MergeAnswer Sell(int index);
  bool CanUndo() const;
  MergeAnswer Undo();
  void ForgetSale();

  // Into two of the level below.
  bool IsCanDecompos(int index) const;
  MergeAnswer SpliteItem(int index, Payment payment);

  // Does away with whatever keeps the item from being used: its web, its bubble, its activation, its wait.
  Price SpeedUpPrice(int index) const;  // none if there is nothing that can be bought
  MergeAnswer SpeedUp(int index, Payment payment);
  int SpeedUpCharges(int index, Payment payment) const;  // what a dry producer gets

  MergeAnswer StartClock(int index);  // of a chest; only one runs at a time

 private:
  void EndWait(const MergeCell& cell, Payment payment);

  struct Sale;
  std::unique_ptr<Sale> sale_;
};

}  // namespace larkmoor
