/*
 * Registers commands with which testers change the current board, its save and a few records
 * around it. Known, Selected and Room check what an entry needs, refuse with a message if it is
 * missing, and otherwise hand on a value that Make, Cover and the entries use directly. Some
 * entries go through MergeManager, while others write the saved fields themselves. Those wrapped
 * in Closing also shut the menu when they are done.
 */
#include "game/ads/AdLogicManager.h"
#include "game/config/GameConfigManager.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/windows/BoardArrival.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/sdk/storage/StorageStore.h"
#include "game/ui/DebugCfg.h"
#include "game/wallet/HotelExperenceModel.h"

// The board's entries in the debug menu.

namespace larkmoor {
namespace {

MergeManager& Merge() { return MergeManager::Instance(); }

// Gives the id back so that the check can stand inside the argument list of the call that uses it.
int Known(DebugCall& call, int id) {
  if (!MergeConfigManager::GetItemConfig(id)) call.Refuse("there is no such merge item");
  return id;
}

// Without a board view there is no selection to ask for, so NoCell is looked up in its place and
// meets the same check as an empty cell.
MergeCell Selected(DebugCall& call) {
  const Ref<MergeBoard> board = MergeBoard::Instance();
  const MergeCell cell = Merge().Cell(board ? board->SelectIndex() : NoCell);
  if (!cell) call.Refuse("nothing on the board is selected");
  return cell;
}

// NoCell is caught here, so that callers can use the result as an index.
int Room(DebugCall& call) {
  constexpr int Near = 5;
  const int index = Merge().FindEmptyGrid(Near);
  if (index == NoCell) call.Refuse("the board is full");
  return index;
}

void Make(DebugCall& call, int id) {
  Merge().SetNewBoardItem(Room(call), id, MergeItemStatus::open, RefreshItemSource::notDeal);
}

// Puts the same item back into its own cell under another state. The id is read as an argument,
// before the cell is replaced.
void Cover(DebugCall& call, MergeItemStatus state) {
  const MergeCell cell = Selected(call);
  Merge().SetNewBoardItem(cell.index, cell.Id(), state, RefreshItemSource::notDeal);
}

// The merge counts go as well, so this includes what the separate entry for them does.
void ClearBubblesOfToday(DebugCall&) {
  StorageMergeBoard& board = Merge().storageBoard();
  board.todayBubbleCount = 0;
  board.todayBubbleInfo.Clear();
  board.mergeCounts.Clear();
}

void ClearVideoSlots(DebugCall&) {
  StorageMergeBoard& board = Merge().storageBoard();
  // bagCapacity includes the slots won by videos, so they are taken off before their number is
  // forgotten: 12 with 3 from videos becomes 9. A second run takes off 0.
  board.bagCapacity -= board.rvBagCapacity;
  board.rvBagCapacity = 0;
  board.rvBagInfo.Clear();
  board.todayUnlockBagTime = 0;
}

void ClearBalloonPause(DebugCall&) {
  Merge().storageBoard().lastRvBubbleTime = 0;
  HotelSave().adResetTime = MidnightAfter(DeviceNow());
  // The count is filed under the enum's number written as text, so the key has to be built in the
  // same way here.
  HotelSave().adVideoWatchCount.Set(std::to_string(int(eAdReward::E_AdBubble)), 0);
}

void MakeAllOfKind(DebugCall& call) {
  const int type = call.Int(1), level = call.Int(2);
  for (const MergeItem& row : GameConfigManager::Instance().MergeItemList) {
    // Space is checked before Make, so a full board ends the placing quietly instead of reaching
    // the refusal in Room.
    if (row.Type == type && row.Level == level && Merge().GetEmptBoardItemCount() > 0) Make(call, row.Id);
  }
}

// They are dealt with when the save is next read.
void MakeRetired(DebugCall& call) {
  const auto& retired = GameConfigManager::Instance().RemovedItemList;
  // The modulo below needs a list that isn't empty.
  if (retired.size() == 0) call.Refuse("no item has gone out of use");
  // Fills cells from index 0 on, whatever lies there, and goes round the list: 5 items from 3
  // retired rows take rows 0, 1, 2, 0, 1. The count is capped at the size of the board.
  for (int index = 0; index < std::min(call.Int(1), Merge().GetBoardCount()); ++index) {
    Merge().RemoveBoardItem(index);
    // The id is written straight into the save, past SetNewBoardItem, and the cell is emptied
    // first.
    Merge().storageBoard().items[index].id = retired[index % retired.size()].Id;
  }
}

void TellOfEpicTasks(DebugCall& call) {
  // The pad has to be on the board before the tasks are told of, hence the refusal when it finds
  // no room.
  if (!BoardArrival::GivePad()) call.Refuse("the board is full");
  BoardArrival::TellOfEpicTasks(true);
}

// So that the board can be seen afterwards.
auto Closing(void (*entry)(DebugCall&)) {
  // The entry is a plain function pointer, copied into the wrapper, so it outlives the
  // registration; a lambda passed here can't capture anything.
  return [entry](DebugCall& call) {
    entry(call);
    call.CloseMenu();
  };
}

// The entry is taken as variadic arguments because the preprocessor would split a lambda at a
// comma that isn't inside round brackets.
#define BOARD_ENTRY(title, english, values, ...) \
  REGISTER(DebugCfg, DebugTab::Merge, title, english, values, Closing(__VA_ARGS__))

BOARD_ENTRY("棋盘上生成物品", "make on board", "item", [](DebugCall& call) { Make(call, Known(call, call.Int(1))); });
BOARD_ENTRY("棋盘上生成点击物品", "copy selected", "", [](DebugCall& call) { Make(call, Selected(call).Id()); });
BOARD_ENTRY("选中棋盘变为箱子", "box selected", "", [](DebugCall& call) { Cover(call, MergeItemStatus::box); });
BOARD_ENTRY("选中棋盘变为蛛网", "web selected", "", [](DebugCall& call) { Cover(call, MergeItemStatus::locked); });
BOARD_ENTRY("删除选中棋盘", "remove selected", "",
            [](DebugCall& call) { Merge().RemoveBoardItem(Selected(call).index); });
// Any value but 0 makes a bubble for a video, and 0 one for diamonds. The selected item stays,
// since the bubble goes into a free cell.
BOARD_ENTRY("棋盘上生成点击气泡物品", "bubble of selected", "video", [](DebugCall& call) {
  const MergeCell cell = Selected(call);
  const auto kind = call.Int(1, 0) ? MergeBubbles::ForVideo : MergeBubbles::ForDiamonds;
  Merge().bubbles.Blow(Room(call), cell.Id(), kind, cell.index);
});
// The reward is filed for the type of the board in use, which needn't be the main one.
BOARD_ENTRY("仓库生成物品", "make board reward", "item",
            [](DebugCall& call) { Merge().AddRewardItem(Known(call, call.Int(1)), 1, Merge().boardType()); });
BOARD_ENTRY("仓库生成点击物品", "reward of selected", "",
            [](DebugCall& call) { Merge().AddRewardItem(Selected(call).Id(), 1, Merge().boardType()); });
BOARD_ENTRY("设置建筑库存为1", "leave one charge", "",
            [](DebugCall& call) { Merge().producers.ResetBuildStoreMax(Selected(call).index); });
BOARD_ENTRY("清除棋盘合成次数", "clear merge counts", "",
            [](DebugCall&) { Merge().storageBoard().mergeCounts.Clear(); });
BOARD_ENTRY("清除今日气泡信息", "clear bubbles of today", "", ClearBubblesOfToday);
BOARD_ENTRY("清除今日rv升级信息", "clear level-up offers", "",
            [](DebugCall&) { Merge().storageBoard().todayRvLvUpInfo.Clear(); });
// The video slots must go first. Were the starting capacity set before them, ClearVideoSlots would
// take their number off it and leave the bag too small.
BOARD_ENTRY("清除背包", "empty bag", "", [](DebugCall& call) {
  ClearVideoSlots(call);
  Merge().storageBoard().bags.Clear();
  Merge().storageBoard().bagCapacity = Merge().Kind().FirstLayout().bagCapacity;
});
BOARD_ENTRY("清除Rv背包", "clear video slots", "", ClearVideoSlots);
BOARD_ENTRY("清除rv气球CD", "clear balloon pause", "", ClearBalloonPause);
BOARD_ENTRY("生成指定类型指定等级物品", "make all of kind", "type, level", MakeAllOfKind);
// This record also holds the count of diamond purchases, so their price starts from the first step
// again too.
BOARD_ENTRY("删除观看rv恢复体力次数", "clear energy refills", "", [](DebugCall&) { HotelSave().watchRV.Clear(); });
// Empties the whole storeItems record, not just a part of it for energy.
BOARD_ENTRY("清除体力礼包购买", "clear energy packs", "", [](DebugCall&) {
  HotelSave().storeItems.Clear();
  HotelSave().watchRV.Clear();
});
BOARD_ENTRY("增加经验", "add merge experience", "count", [](DebugCall& call) {
  HotelExperenceModel::Instance().AddExp(call.Int(1), BiEventLarkmoor::ItemChangeReason::Debug);
});
// A negative number counts as 0, which closes the gates again.
BOARD_ENTRY("设置解锁挂点数量", "open gates up to", "decorated places", [](DebugCall& call) {
  HomeSave().unlockNodeCount = std::max(call.Int(1), 0);
  // The calendar can't be put off, and would stand before whatever the tester is after.
  HotelSave().storageDailyBonus.day30LastClaimTime = GameClock().ServerTime();
});
BOARD_ENTRY("重置棋盘", "lay board out anew", "", [](DebugCall&) { Merge().ClearMerBoard(); });

REGISTER(DebugCfg, DebugTab::EpicTasks, "强制触发剧情", "bring the pad", "", Closing(TellOfEpicTasks));
REGISTER(DebugCfg, DebugTab::MergeCompatibility, "在棋盘上生成老物品", "make retired items", "count",
         Closing(MakeRetired));
// The two gallery entries aren't wrapped in Closing, so they don't shut the menu themselves.
REGISTER(DebugCfg, DebugTab::Gallery, "清除item领奖", "clear item awards", "",
         [](DebugCall&) { Merge().gallery.ResetAllGalleryItem(); });
REGISTER(DebugCfg, DebugTab::Gallery, "解锁全部图标", "see all items", "",
         [](DebugCall&) { Merge().gallery.UnlockAllItems(); });

}  // namespace
}  // namespace larkmoor
