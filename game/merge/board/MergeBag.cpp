#include "game/merge/board/MergeBag.h"

#include "game/config/GameConfigManager.h"
#include "game/config/StoreTables.h"
#include "game/config/TableCheck.h"
#include "game/core/Format.h"
#include "game/flow/UnlockManager.h"
#include "game/merge/board/BoardClock.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/board/MergeReports.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/shop/weekly_card/PrivilegeCardModel.h"
#include "game/wallet/HotelCoinModel.h"

namespace larkmoor {
namespace {

StorageList<StorageMergeItem>& SlotsOf(StorageMergeBoard& board, MergeBag::Pocket pocket) {
  return pocket == MergeBag::Vip ? board.vipBags : board.bags;
}

}  // namespace

std::vector<int> MergeBag::Items(Pocket pocket) const {
  std::vector<int> ids;
  for (const StorageMergeItem& item : SlotsOf(board_.storageBoard(), pocket)) ids.push_back(item.id);
  return ids;
}

int MergeBag::GetBagCount() const { return int(board_.storageBoard().bags.Count()); }
int MergeBag::GetBagCapacity() const { return board_.storageBoard().bagCapacity; }

MergeAnswer MergeBag::Store(int index) {
  const MergeCell cell = board_.Cell(index);
  if (!cell.IsOpen() || cell.Type() == MergeItemType::pad || board_.boardType() != BoardType::defaultBoard ||
      !UnlockManager::IsOpen(UnlockManager::MergeUnlockType::InventoryUnlockLevel)) {
    return MergeAnswer::Impossible;
  }
  StorageMergeBoard& saved = board_.storageBoard();
  const Pocket pocket = GetBagCount() < GetBagCapacity() ? Ordinary : Vip;
  if (pocket == Vip && (saved.vipBags.Count() >= VipCapacity || !PrivilegeCardModel::Instance().WeeklyCardIsActive())) {
    return MergeAnswer::BagFull;
  }
  SlotsOf(saved, pocket).Add(board_.TakeBoardItem(index));
  MergeEvent::Raise(MergeEvent::MERGE_BAG_REFRESH);
  MergeReports::Moved(MergeItemMoveGameToBag, *cell.row, "game", "bag");
  return MergeAnswer::Done;
}

MergeAnswer MergeBag::UseBgItem(int slot, Pocket pocket) {
  auto& slots = SlotsOf(board_.storageBoard(), pocket);
  const MergeItem* row = size_t(slot) < slots.Count() ? MergeConfigManager::GetItemConfig(slots[slot].id) : nullptr;
  if (!row) return MergeAnswer::Impossible;
  const int target = board_.FindEmptyGrid(slot);
  if (target == NoCell) return MergeAnswer::BoardFull;
  board_.SetBoardItem(target, slots.Take(slot), RefreshItemSource::bag);
  MergeEvent::Raise(MergeEvent::MERGE_BAG_REFRESH);
  MergeReports::Moved(MergeItemMoveBagToGame, *row, "bag", "game");
  return {MergeAnswer::Done, target};
}

void MergeBag::KeepWithinTables() {
  const GameConfigManager& tables = GameConfigManager::Instance();
  const int most = int(tables.BagList.size() + tables.RvBagList.size());
  auto& capacity = board_.storageBoard().bagCapacity;
  if (capacity <= most) return;
  Log::Warning(Format("a bag for {0} items can't be: it holds {1}", int(capacity), most));
  capacity = most;
}

void MergeBag::FreeVipBagItems() {
  const std::vector<int> ids = Items(Vip);
  if (ids.empty() || PrivilegeCardModel::Instance().WeeklyCardIsActive()) return;
  board_.storageBoard().vipBags.Clear();
  for (int id : ids) board_.AddRewardItem(id);
  MergeEvent::Raise(MergeEvent::MERGE_BAG_REFRESH);
}

std::optional<int> MergeBag::SlotPrice() const {
  const auto& slots = GameConfigManager::Instance().BagList;
  const size_t bought = GetBagCapacity() - board_.storageBoard().rvBagCapacity;
  return bought < slots.size() ? std::optional(slots[bought].CointCost) : std::nullopt;
}

MergeAnswer MergeBag::BuySlot() {
  const std::optional<int> price = SlotPrice();
  if (!price) return MergeAnswer::Impossible;
  if (*price > 0 && !HotelCoinModel::Instance().CostCoin(*price, BiEventLarkmoor::ItemChangeReason::BuyBag)) {
    return MergeAnswer::NoCoins;
  }
  ++board_.storageBoard().bagCapacity;
  MergeEvent::Raise(MergeEvent::MERGE_BAG_REFRESH);
  return MergeAnswer::Done;
}

std::optional<MergeBag::VideoSlot> MergeBag::NextVideoSlot() const {
  const StorageMergeBoard& saved = board_.storageBoard();
  const RvBag* row = MergeConfigManager::GetRvBagConfigByIndex(saved.rvBagCapacity + 1);
  if (!row) return {};
  const bool openedToday = saved.todayUnlockBagTime != 0 && BoardClock::IsToday(saved.todayUnlockBagTime);
  return VideoSlot{row->Id, saved.rvBagInfo.Get(row->Id), row->RvCount, openedToday};
}

bool MergeBag::CountVideo() {
  const std::optional<VideoSlot> slot = NextVideoSlot();
  if (!slot || slot->waitsForTomorrow) return false;
  StorageMergeBoard& saved = board_.storageBoard();
  saved.rvBagInfo.Set(slot->number, slot->watched + 1);
  const bool opens = slot->watched + 1 >= slot->needed;
  if (opens) {
    ++saved.bagCapacity;
    ++saved.rvBagCapacity;
    saved.todayUnlockBagTime = ServerNow();
    const int next = std::min(slot->number + 1, MergeConfigManager::GetMaxRvBagCount());
    LarkmoorBiManager::SendGameEvent(GameEventRvUnlockBag, {{"data1", next}});
  }
  MergeEvent::Raise(MergeEvent::MERGE_BAG_REFRESH);
  return opens;
}

CHECK_TABLES(Pockets) {
  Each(PrivilegeCardConfigManager::Instance().PrivilegeCardBaseList, [&](const PrivilegeCardBase& card) {
    Need(card.AddBagCount == MergeBag::VipCapacity, "AddBagCount must be the number of pockets that the bag has");
  });
}

}  // namespace larkmoor
