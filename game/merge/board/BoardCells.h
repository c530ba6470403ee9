#pragma once
#include <map>
#include <memory>
#include <vector>

#include "engine/core/Ref.h"
#include "game/config/ItemCounts.h"
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

class BoardKind;

// The cells of the current board, numbered row by row. Every change is told by MERGE_BOARD_REFRESH. A number outside of
// the board reads as an empty cell; only cells of the board can be changed.
class BoardCells {
 public:
  // --- Which board. It is laid out when it is first entered. One that isn't open leaves all as it is, and gives false.
  bool RefreshBoard(BoardType type);
  BoardType boardType() const { return type_; }
  BoardKind& Kind() const;
  StorageMergeBoard& storageBoard();  // don't keep it: the server may send another save

  int GetBoardWidth();
  int GetBoardHeight();
  int GetBoardCount();

  // --- Reading
  MergeCell Cell(int index);
  std::vector<MergeCell> Cells();  // all that hold something
  bool IsOpen(int index) { return Cell(index).IsOpen(); }
  MergeItemStatus GetMergeItemStatus(int index);

  template <class Which>
  int FindCell(Which which) {  // the first whose item fits
    for (int index = 0, count = GetBoardCount(); index < count; ++index) {
      if (const MergeCell cell = Cell(index); cell && which(cell)) return index;
    }
    return NoCell;
  }
  int FindEmptyGrid(int near);         // the nearest; NoCell stands just left of the first
  int GetSudokuEmptIndex(int index);   // an empty one that touches it
  std::vector<int> Around(int index);  // the up to nine cells of its block, column by column
  int GetEmptBoardItemCount() { return GetBoardCount() - GetStorBoardItemCount(); }
  int GetStorBoardItemCount() { return int(Cells().size()); }
  int GetBoardItemCountByType(MergeItemStatus status);
  bool IsHavePadItem();

  // --- For orders. Only free items on the board count: none under webs, in bubbles or in the bag.
  std::map<int, int> GetMergeItemCounts();
  bool IsEnoughCount(const ItemCounts& demands);
  std::vector<int> CellsFor(const ItemCounts& demands);   // those that Consume would take, as far as they are there
  [[nodiscard]] bool Consume(const ItemCounts& demands);  // all or nothing
  int GetLineSoldGold(int line);

  // --- Changing
  // A fresh item with its first charges. One that needs activating waits for that instead of being open.
  void SetNewBoardItem(int index, int id, MergeItemStatus state, RefreshItemSource source, int from = NoCell);
  // One that has been somewhere else, as it was.
  void SetBoardItem(int index, std::unique_ptr<StorageMergeItem> item, RefreshItemSource source);
  std::unique_ptr<StorageMergeItem> TakeBoardItem(int index);
  void RemoveBoardItem(int index);
  void SwapBoardItem(int from, int to);

 protected:
  BoardCells();
  ~BoardCells();

 private:
  void LayOut(StorageMergeBoard& board);
  void Measure(StorageMergeBoard& board);

  BoardType type_ = BoardType::defaultBoard;
  engine::Ref<StorageMergeBoard> board_;
};

}  // namespace larkmoor
