/*
 * Runs the board as a whole: it repairs a save after loading, lets time act on the cells, tidies
 * up, and fills the hooks through which rewards and reports reach the board. The rule objects hold
 * a reference to this manager and work together through it on the same stored board. Refresh
 * belongs before the other calls once a save has been read, since it makes the main board current
 * and clears out ids that the tables no longer know.
 */
#include "game/merge/board/MergeManager.h"

#include <algorithm>

#include "game/config/GameConfigManager.h"
#include "game/core/Format.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/rewards/RewardHooks.h"
#include "game/sdk/analytics/ReportFacts.h"
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {

MergeManager::MergeManager() = default;
MergeManager::~MergeManager() = default;

void MergeManager::AddRewardItem(int id, int count, BoardType board) { rewards.Add(id, count, board); }

void MergeManager::Refresh() {
  // Comes first because the steps below work on the current board, and ReplaceRetiredItems takes
  // items of any other board for retired ones.
  RefreshBoard(BoardType::defaultBoard);
  actions.ForgetSale();
  ReplaceRetiredItems();
  gallery.ForgetRetiredItems();
  bag.KeepWithinTables();
  for (const MergeCell& cell : Cells()) bubbles.ResumeCd(cell.index);  // the game may have ended during a video
}

// What the player has put aside becomes coins; on the board it makes room.
void MergeManager::ReplaceRetiredItems() {
  StorageMergeBoard& board = storageBoard();
  const auto retired = [](const StorageMergeItem& item) {
    const MergeItem* row = MergeConfigManager::GetItemConfig(item.id);
    // An item is also retired if its line belongs to another board. Empty places hold NoItem and
    // are left as they are.
    return item.id != NoItem && (!row || MergeConfigManager::GetBoard(row) != BoardType::defaultBoard);
  };
  for (StorageMergeItem& item : board.items) {
    if (!retired(item)) continue;
    Log::Warning(Format("there is no item {0} any more, so its cell is empty", int(item.id)));
    item.id = NoItem;
  }
  const MergeItem* coins = MergeConfigManager::GetTopItem(MergeItemType::coin);
  // The cells have been cleared by now, so without a coin item only the things put aside keep
  // their old ids.
  if (!coins) return Log::Error("the merge items lack a highest coin item");
  for (auto* list : {&board.rewards, &board.bags, &board.vipBags}) {
    for (StorageMergeItem& item : *list) {
      if (!retired(item)) continue;
      item.id = coins->Id;
      // The coins take over the old item's record, so its state is set as well; otherwise they
      // would inherit that of the item they replace.
      item.state = int(MergeItemStatus::open);
    }
  }
}

void MergeManager::Tick() {
  // Each rule is asked about each cell and sorts out for itself whether it applies: BurstIfDue
  // returns at once unless it finds a running bubble whose time is up.
  for (int index = 0; index < GetBoardCount(); ++index) {
    producers.RefreshMaxStoreCount(index);
    outputs.TimeProductItem(index);
    bubbles.BurstIfDue(index);
  }
}

void MergeManager::Tidy() {
  bubbles.ResumAllCdTime();  // the game may have ended while a guide held one
  int pad = NoCell;
  for (int index = 0; index < GetBoardCount(); ++index) {
    const MergeCell cell = Cell(index);
    if (cell.Type() == MergeItemType::pad) {
      // A further pad removes the one found before it, so the last stays: with pads in cells 3, 10
      // and 20, only that in 20 is left.
      if (pad != NoCell) RemoveBoardItem(pad);
      pad = index;
    } else if (cell.Is(MergeItemStatus::locked) && IsNeedDirectOpenItem(cell.Id())) {
      SetNewBoardItem(index, cell.Id(), MergeItemStatus::open, RefreshItemSource::notDeal);
    }
  }
}

bool MergeManager::IsNeedDirectOpenItem(int id) const {
  const auto& rows = GameConfigManager::Instance().RemovedItemList;
  // Only the first row of the table counts; an empty table lets nothing out.
  return !rows.empty() && std::count(rows[0].DirectOpen.begin(), rows[0].DirectOpen.end(), id) > 0;
}

void MergeManager::ClearMerBoard() {
  storageBoard().Clear();
  actions.ForgetSale();
  for (int index = 0; index < GetBoardCount(); ++index) {
    // Raised after the save is cleared, because listeners read the board at once and must find the
    // new layout. Each cell is announced, as any of them may have changed.
    MergeEvent::Raise(MergeEvent::MERGE_BOARD_REFRESH, index, NoCell, RefreshItemSource::notDeal);
  }
  MergeEvent::Raise(MergeEvent::MERGE_REWARD_REFRESH);
}

FILL_HOOK(RewardHooks::GrantMergeItem, [](const ItemData& item, const RewardOrigin& origin) {
  // A refused item ends here with false and sends no report.
  if (!MergeManager::Instance().rewards.Add(item.id, item.count, BoardType(origin.board))) return false;
  // One report goes out for each piece, so a count of 3 sends three; without a mergeEvent in the
  // origin there are none.
  for (int i = 0; origin.mergeEvent && i < item.count; ++i) LarkmoorBiManager::SendMergeEvent(*origin.mergeEvent);
  return true;
});

FILL_HOOK(ReportFacts::TotalMerge, [] {
  const StorageMergeBoard* board = MergeManager::Instance().Kind().Stored();  // any report asks: lay none out for it
  return board ? *board->mergeCount : 0;
});
FILL_HOOK(ReportFacts::BagCount, [] { return MergeManager::Instance().bag.GetBagCount(); });
FILL_HOOK(ReportFacts::BagCapacity, [] { return MergeManager::Instance().bag.GetBagCapacity(); });
FILL_HOOK(ReportFacts::EmptyCells, [] { return MergeManager::Instance().GetEmptBoardItemCount(); });
FILL_HOOK(ReportFacts::OccupiedCells, [] { return MergeManager::Instance().GetStorBoardItemCount(); });
FILL_HOOK(ReportFacts::BoardType, [] {
  // Indexed by the value of BoardType, so the order must match the enum, and a new board needs its
  // name here or the lookup reads past the end.
  constexpr const char* Names[] = {"defaultBoard", "plumbing", "easter"};
  return std::string(Names[int(MergeManager::Instance().boardType())]);
});

}  // namespace larkmoor
