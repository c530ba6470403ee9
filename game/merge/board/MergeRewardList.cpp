#include "game/merge/board/MergeRewardList.h"

#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/board/MergeReports.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {

bool MergeRewardList::Add(int id, int count, BoardType type) {
  if (!MergeConfigManager::GetItemConfig(id)) {
    Log::Error("there is no merge item " + std::to_string(id));
    return false;
  }
  if (count < 1) return true;
  const BoardType own = MergeConfigManager::GetBoard(id);
  if (own != BoardType::defaultBoard) type = own;
  if (type == BoardType::none) type = board_.boardType();
  BoardKind* kind = BoardKindEntry::Find(type);
  if (!kind || !kind->IsOpen()) {
    if (own != BoardType::defaultBoard) return false;
    kind = BoardKindEntry::Find(own);  // no event's end takes it away
  }
  StorageMergeBoard& board = kind->Enter();
  for (int i = 0; i < count; ++i) {
    StorageMergeItem& item = board.rewards.Add();
    item.id = id;
    item.state = int(MergeItemStatus::open);
    item.gainTime = DeviceNow();
  }
  MergeGallery::AddShowedItemId(id);
  MergeEvent::Raise(MergeEvent::MERGE_REWARD_REFRESH);
  return true;
}

int MergeRewardList::GetRewardCount() const { return int(board_.storageBoard().rewards.Count()); }

int MergeRewardList::Next() const {
  const auto& waiting = board_.storageBoard().rewards;
  int next = -1, most = 0;
  for (size_t i = 0; i < waiting.Count(); ++i) {
    const MergeItem* row = MergeConfigManager::GetItemConfig(waiting[i].id);
    const MergeLine* line = MergeConfigManager::GetMergeLine(row);
    const int weight = line ? line->Weight : 0;
    if (!row || (next >= 0 && weight <= most)) continue;
    next = int(i);
    most = weight;
  }
  return next;
}

int MergeRewardList::GetRewardItem() const {
  const int next = Next();
  return next < 0 ? NoItem : *board_.storageBoard().rewards[next].id;
}

MergeAnswer MergeRewardList::Place(int near) {
  const MergeItem* row = MergeConfigManager::GetItemConfig(GetRewardItem());
  if (!row) return MergeAnswer::Impossible;
  const int target = board_.FindEmptyGrid(near);
  if (target == NoCell) return MergeAnswer::BoardFull;

  board_.storageBoard().rewards.RemoveAt(Next());
  board_.SetNewBoardItem(target, row->Id, MergeItemStatus::open, RefreshItemSource::rewards);
  MergeEvent::Raise(MergeEvent::MERGE_REWARD_REFRESH);

  MergeReports::Moved(MergeItemMoveStorageToGame, *row, "storage", "game");
  if (MergeItemType(row->Type) == MergeItemType::box) LarkmoorBiManager::SendGameEvent(GameEventChestPop);
  if (row->Id == MergeIds::ClothSeed) HotelWorldGuideManager::Instance().DoCheckClothLineGuide();
  if (row->Id == MergeIds::CleanerSeed) HotelWorldGuideManager::Instance().DoCheckCleanLineGuide();
  return {MergeAnswer::Done, target};
}

}  // namespace larkmoor
