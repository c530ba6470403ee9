#include "game/merge/board/BoardKind.h"

#include <algorithm>

#include "game/ads/AdLogicManager.h"
#include "game/config/GameConfigManager.h"
#include "game/core/Registry.h"
#include "game/flow/UnlockManager.h"
#include "game/merge/orders/EpicTaskManager.h"
#include "game/merge/orders/MergeDailyTaskManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {
namespace {

class MainBoard final : public BoardKind {
  static constexpr int Id = 0, BOARD_WIDTH = 10, BOARD_HEIGHT = 6;

  Layout FirstLayout() const override {
    const GameConfigManager& tables = GameConfigManager::Instance();
    const auto free = [](const Bag& slot) { return slot.CointCost < 1; };
    return {BOARD_WIDTH,
            BOARD_HEIGHT,
            {tables.BoardGridList.begin(), tables.BoardGridList.end()},
            int(std::count_if(tables.BagList.begin(), tables.BagList.end(), free))};
  }

  StorageMergeBoard* Stored() const override { return HotelSave().mergeBoards.Find(Id); }
  StorageMergeBoard& Enter() override { return HotelSave().mergeBoards.GetOrAdd(Id); }

  Demands Wanted() const override {
    Demands wanted;
    for (const auto& [id, count] : TaskManager::Instance().GetDemandCounts()) {
      if (count > 0) wanted.orders.insert(id);
    }
    if (!MergeDailyTaskManager::Instance().IsCompleteTask()) wanted.orders.insert(HotelSave().mergeDailyTask.demonds);
    if (UnlockManager::IsOpen(UnlockManager::MergeUnlockType::EpicTaskUnlockLevel)) {
      for (int id : EpicTaskManager::Instance().FindAllTaskDemonds()) {
        if (!wanted.orders.contains(id)) wanted.epic.insert(id);
      }
    }
    return wanted;
  }
};

MainBoard mainBoard;
REGISTER(BoardKindEntry, BoardType::defaultBoard, &mainBoard);

}  // namespace

eAdReward BoardKind::SpeedUpVideo() const { return eAdReward::E_SpeedUpProduct; }

BoardKind* BoardKindEntry::Find(BoardType type) {
  for (const BoardKindEntry& entry : Registered<BoardKindEntry>()) {
    if (entry.type == type) return entry.kind;
  }
  return nullptr;
}

}  // namespace larkmoor
