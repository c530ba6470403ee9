#include "game/merge/board/BoardCells.h"

#include <climits>

#include "game/core/Format.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeGallery.h"
#include "game/merge/board/MergeProducers.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {
namespace {

namespace Config = MergeConfigManager;

std::unique_ptr<StorageMergeItem> EmptyCell() {
  auto cell = std::make_unique<StorageMergeItem>();
  cell->id = NoItem;
  return cell;
}

// `state` as it is stored: there is more than one kind of box.
std::unique_ptr<StorageMergeItem> NewItem(int id, int state) {
  const MergeItem* row = Config::GetItemConfig(id);
  if (!row) return EmptyCell();
  auto item = std::make_unique<StorageMergeItem>();
  item->id = id;
  item->state = state;
  item->openTime = ServerNow();
  if (state == int(MergeItemStatus::open)) {
    const ActiveCostType activation = Config::GetActiveCostType(row);
    if (activation == ActiveCostType::time_active) {
      item->activeTime = ServerNow();
    } else if (activation != ActiveCostType::none) {
      item->state = int(MergeItemStatus::time);
    }
  }
  MergeProducers::GiveFirstCharges(*item, *row);
  return item;
}

constexpr bool IsSide(int cells) { return cells >= 1 && cells <= 20; }

MergeItemStatus StatusOf(const StorageMergeItem& item) { return MergeItemStatus(std::max<int>(item.state, -1)); }

}  // namespace

int MergeCell::Id() const { return row ? row->Id : NoItem; }
MergeItemType MergeCell::Type() const { return Config::GetItemType(row); }
bool MergeCell::Is(MergeItemStatus status) const { return row && StatusOf(*record) == status; }

BoardCells::BoardCells() = default;
BoardCells::~BoardCells() = default;

bool BoardCells::RefreshBoard(BoardType type) {
  const BoardKind* kind = BoardKindEntry::Find(type);
  if (!kind || !kind->IsOpen()) {
    Log::Warning("there is no open board of kind " + std::to_string(int(type)));
    return false;
  }
  type_ = type;
  board_ = nullptr;
  storageBoard();
  return true;
}

BoardKind& BoardCells::Kind() const { return *BoardKindEntry::Find(type_); }

StorageMergeBoard& BoardCells::storageBoard() {
  if (!board_) board_ = &Kind().Enter();
  StorageMergeBoard& board = *board_;
  if (board.items.Empty()) {
    LayOut(board);
  } else if (!IsSide(board.width) || !IsSide(board.height)) {
    Measure(board);
  }
  while (int(board.items.Count()) < board.width * board.height) board.items.Add(EmptyCell());
  return board;
}

// What stands on it stays; what finds no room waits beside it.
void BoardCells::Measure(StorageMergeBoard& board) {
  const BoardKind::Layout layout = Kind().FirstLayout();
  Log::Warning(
      Format("a board of {0} by {1} cells can't be: it gets its first size back", int(board.width), int(board.height)));
  board.width = layout.width;
  board.height = layout.height;
  while (int(board.items.Count()) > layout.width * layout.height) {
    auto item = board.items.Take(board.items.Count() - 1);
    if (item->id != NoItem) board.rewards.Add(std::move(item));
  }
}

void BoardCells::LayOut(StorageMergeBoard& board) {
  const BoardKind::Layout layout = Kind().FirstLayout();
  board.width = layout.width;
  board.height = layout.height;
  board.bagCapacity = std::max<int>(board.bagCapacity, layout.bagCapacity);
  board.items.Clear();
  for (const BoardGrid& cell : layout.cells) {
    if (int(board.items.Count()) == layout.width * layout.height) break;
    board.items.Add(NewItem(cell.ItemId, cell.State));
    if (cell.State >= 0) MergeGallery::AddShowedItemId(cell.ItemId);
  }
}

int BoardCells::GetBoardWidth() { return storageBoard().width; }
int BoardCells::GetBoardHeight() { return storageBoard().height; }
int BoardCells::GetBoardCount() { return GetBoardWidth() * GetBoardHeight(); }

MergeCell BoardCells::Cell(int index) {
  StorageMergeBoard& board = storageBoard();
  if (index < 0 || index >= board.width * board.height) return {};
  StorageMergeItem& item = board.items[index];
  return {index, &item, Config::GetItemConfig(item.id)};
}

std::vector<MergeCell> BoardCells::Cells() {
  std::vector<MergeCell> cells;
  for (int index = 0, count = GetBoardCount(); index < count; ++index) {
    if (const MergeCell cell = Cell(index)) cells.push_back(cell);
  }
  return cells;
}

MergeItemStatus BoardCells::GetMergeItemStatus(int index) {
  const MergeCell cell = Cell(index);
  return cell ? StatusOf(*cell.record) : MergeItemStatus::locked;
}

int BoardCells::FindEmptyGrid(int near) {
  const int width = GetBoardWidth();
  int nearest = NoCell, least = INT_MAX;
  for (int index = 0, count = GetBoardCount(); index < count; ++index) {
    const int across = index % width - near % width, up = index / width - near / width;
    const int distance = across * across + up * up;
    if (distance >= least || Cell(index)) continue;
    nearest = index;
    least = distance;
  }
  return nearest;
}

std::vector<int> BoardCells::Around(int index) {
  const int width = GetBoardWidth(), column = index % width, row = index / width;
  std::vector<int> block;
  for (int x = std::max(column - 1, 0); x <= std::min(column + 1, width - 1); ++x) {
    for (int y = std::max(row - 1, 0); y <= std::min(row + 1, GetBoardHeight() - 1); ++y)
      block.push_back(y * width + x);
  }
  return block;
}

// The first empty cell of the last column that has one.
int BoardCells::GetSudokuEmptIndex(int index) {
  const int width = GetBoardWidth();
  int found = NoCell;
  for (int near : Around(index)) {
    if (!Cell(near) && (found == NoCell || near % width != found % width)) found = near;
  }
  return found;
}

int BoardCells::GetBoardItemCountByType(MergeItemStatus status) {
  int count = 0;
  for (const MergeCell& cell : Cells()) count += cell.Is(status);
  return count;
}

bool BoardCells::IsHavePadItem() {
  return FindCell([](const MergeCell& cell) { return cell.Type() == MergeItemType::pad; }) != NoCell;
}

std::map<int, int> BoardCells::GetMergeItemCounts() {
  std::map<int, int> counts;
  for (const MergeCell& cell : Cells()) {
    if (cell.IsOpen()) ++counts[cell.Id()];
  }
  return counts;
}

std::vector<int> BoardCells::CellsFor(const ItemCounts& demands) {
  std::map<int, int> missing;
  for (const auto& [id, count] : demands) missing[id] += std::max(count, 0);
  std::vector<int> cells;
  for (const MergeCell& cell : Cells()) {
    if (cell.IsOpen() && missing[cell.Id()]-- > 0) cells.push_back(cell.index);
  }
  return cells;
}

bool BoardCells::IsEnoughCount(const ItemCounts& demands) {
  size_t wanted = 0;
  for (const ItemData& demand : demands) wanted += std::max(demand.count, 0);
  return CellsFor(demands).size() == wanted;
}

bool BoardCells::Consume(const ItemCounts& demands) {
  if (!IsEnoughCount(demands)) return false;
  for (int index : CellsFor(demands)) RemoveBoardItem(index);
  return true;
}

int BoardCells::GetLineSoldGold(int line) {
  int coins = 0;
  for (const MergeCell& cell : Cells()) {
    if (cell.IsOpen() && cell.row->In_ine == line) coins += cell.row->Sold_gold;
  }
  return coins;
}

void BoardCells::SetNewBoardItem(int index, int id, MergeItemStatus state, RefreshItemSource source, int from) {
  if (id != NoItem && !Config::GetItemConfig(id)) return Log::Error("there is no merge item " + std::to_string(id));
  storageBoard().items.Set(index, NewItem(id, int(state)));
  const bool waits = Cell(index).Is(MergeItemStatus::time);
  if (state != MergeItemStatus::box) MergeGallery::AddShowedItemId(id);
  MergeEvent::Raise(MergeEvent::MERGE_BOARD_REFRESH, index, from, source);
  if (waits) HotelWorldGuideManager::Instance().DoCheckMergeBoxGuide(true);
}

void BoardCells::SetBoardItem(int index, std::unique_ptr<StorageMergeItem> item, RefreshItemSource source) {
  MergeGallery::AddShowedItemId(item->id);
  storageBoard().items.Set(index, std::move(item));
  MergeEvent::Raise(MergeEvent::MERGE_BOARD_REFRESH, index, NoCell, source);
}

void BoardCells::RemoveBoardItem(int index) { TakeBoardItem(index); }

std::unique_ptr<StorageMergeItem> BoardCells::TakeBoardItem(int index) {
  auto& items = storageBoard().items;
  std::unique_ptr<StorageMergeItem> item = items.Take(index);
  items.Insert(index, EmptyCell());
  MergeEvent::Raise(MergeEvent::MERGE_BOARD_REFRESH, index, NoCell, RefreshItemSource::notDeal);
  return item;
}

void BoardCells::SwapBoardItem(int from, int to) {
  if (from == to) return;
  auto& items = storageBoard().items;
  const int low = std::min(from, to), high = std::max(from, to);
  auto upper = items.Take(high), lower = items.Take(low);
  items.Insert(low, std::move(upper));
  items.Insert(high, std::move(lower));
  MergeEvent::Raise(MergeEvent::MERGE_BOARD_SWAP, from, to);
}

}  // namespace larkmoor
