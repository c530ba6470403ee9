#pragma once
#include "game/core/Manager.h"
#include "game/merge/board/BoardCells.h"
#include "game/merge/board/CellActions.h"
#include "game/merge/board/MergeBag.h"
#include "game/merge/board/MergeBubbles.h"
#include "game/merge/board/MergeCounters.h"
#include "game/merge/board/MergeGallery.h"
#include "game/merge/board/MergeMoves.h"
#include "game/merge/board/MergeProducers.h"
#include "game/merge/board/MergeRewardList.h"
#include "game/merge/board/ProducerOutputs.h"
#include "game/merge/board/VideoOffers.h"

namespace larkmoor {

// The merge board without a screen: the cells of the current board, and the rules by which they change. Whatever a
// player does is one call that checks, pays, changes and reports, or answers why not.
//
//   MergeManager& merge = MergeManager::Instance();
//   merge.AddRewardItem(31203, 2);                        // a gift, which waits beside the board
//   if (merge.Consume(order.Demands)) Pay(order);
//   if (const MergeAnswer sold = merge.actions.Sell(cell); !sold) Explain(sold.reason);
class MergeManager : public Manager<MergeManager>, public BoardCells {
 public:
  MergeManager();
  ~MergeManager() override;

  MergeMoves moves{*this};          // dropping one item on another
  MergeProducers producers{*this};  // their charges and clocks
  ProducerOutputs outputs{*this};   // what comes out of them
  CellActions actions{*this};       // use, sell, undo, split, speed up
  MergeBubbles bubbles{*this};
  VideoOffers offers{*this};
  MergeBag bag{*this};
  MergeRewardList rewards{*this};
  MergeCounters counters{*this};
  MergeGallery gallery;

  // Wherever the player is, they wait in the reward list of that board. Rewards::Give does this, and shows it.
  void AddRewardItem(int id, int count = 1, BoardType board = BoardType::defaultBoard);

  // After a save has been read: the main board is current, and items that went out of use are dealt with.
  void Refresh();
  // Lets time do its work: producers recharge or give, bubbles burst. Only while the board is seen, so that nothing
  // happens behind the player's back; what has become due meanwhile comes with the next call.
  void Tick();
  // Frees webbed items that the tables let out without a web, and leaves at most one pad.
  void Tidy();
  bool IsNeedDirectOpenItem(int id) const;

  void ClearMerBoard();  // for testers: the current board is laid out anew

 private:
  void ReplaceRetiredItems();
};

}  // namespace larkmoor
