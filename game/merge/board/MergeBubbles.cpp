/*
 * Decides whether a merge brings a bubble, puts it on the board, runs its clock and bursts it when
 * its time is over. MergeToProdcutBubble goes through chance, limits, free cell and kind, and
 * touches the save only when all have passed; Blow then fills the cell. BurstIfDue later turns a
 * bubble whose time has run out into coins. The clock lives in the cell's record, the counts in
 * the saved board. Counts of a day hold only while the time stamp beside them is of today, so a
 * stamp must be renewed after its counts are read or reset.
 */
#include "game/merge/board/MergeBubbles.h"

#include "game/ads/AdLogicManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/WeightedSelection.h"
#include "game/flow/UnlockManager.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/BoardClock.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/board/MergeReports.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {

using namespace BoardClock;

// A held bubble answers with the seconds saved when it stopped, a running one counts from
// openTime. Anything but a bubble gives an empty wait.
MergeWait MergeBubbles::GetBubbleLeftCdTime(int index) const {
  const MergeCell cell = board_.Cell(index);
  if (!cell.Is(MergeItemStatus::bubble)) return {};
  return cell.record->isPause ? MergeWait{cell.record->pauseCDTime, Life} : WaitFrom(cell.record->openTime, Life);
}

bool MergeBubbles::IsForVideo(int index) const {
  const MergeCell cell = board_.Cell(index);
  return cell.Is(MergeItemStatus::bubble) && cell.record->bubbleType == ForVideo;
}

void MergeBubbles::PauseAllCdTime() {
  for (const MergeCell& cell : board_.Cells()) {
    // The check is needed because PauseCd takes other cells too and would hand them to the offers.
    if (cell.Is(MergeItemStatus::bubble)) PauseCd(cell.index);
  }
}

void MergeBubbles::ResumAllCdTime() {
  for (const MergeCell& cell : board_.Cells()) {
    if (cell.Is(MergeItemStatus::bubble)) ResumeCd(cell.index);
  }
}

void MergeBubbles::PauseCd(int index) {
  const MergeCell cell = board_.Cell(index);
  if (!cell || cell.record->isPause) return;
  if (cell.Is(MergeItemStatus::bubble)) {
    // Has to be read before isPause is set: from then on GetBubbleLeftCdTime returns pauseCDTime
    // itself. The early return above likewise keeps a second pause from overwriting the remainder.
    cell.record->pauseCDTime = GetBubbleLeftCdTime(index).left;
  } else {
    board_.offers.Freeze(cell);
  }
  cell.record->isPause = true;
}

void MergeBubbles::ResumeCd(int index) {
  const MergeCell cell = board_.Cell(index);
  if (!cell || !cell.record->isPause) return;
  cell.record->isPause = false;
  if (cell.Is(MergeItemStatus::bubble)) {
    // Moves the start back by the time already used up: with 20 of 60 seconds left, openTime
    // becomes 40 seconds ago, and the clock goes on from 20.
    cell.record->openTime = ServerNow() - seconds(Life - cell.record->pauseCDTime);
  } else {
    board_.offers.Thaw(cell);
  }
}

void MergeBubbles::AddBubbleMergeCount(int mergedId) {
  StorageMergeBoard& saved = board_.storageBoard();
  // The first merge of a day drops the counts of earlier days. This relies on lastMergeTime still
  // being that of the previous merge, so the caller may stamp the new one only afterwards.
  if (!IsToday(saved.lastMergeTime)) saved.mergeCounts.Clear();
  const MergeItem* row = MergeConfigManager::GetItemConfig(mergedId);
  if (!row || row->Bubble_rate.size() < 2) return;
  saved.mergeCounts.Set(mergedId, saved.mergeCounts.Get(mergedId) + 1);
}

int MergeBubbles::GetOccurBubbleRate(int mergedId) const {
  const MergeItem* row = MergeConfigManager::GetItemConfig(mergedId);
  if (!row || row->Bubble_rate.size() < 2) return 0;
  // A base plus a step for each counted merge: with {5, 2} and 3 merges it is 5 + 2 * 3 = 11.
  return row->Bubble_rate[0] + row->Bubble_rate[1] * board_.storageBoard().mergeCounts.Get(mergedId);
}

bool MergeBubbles::TodayIsCanProductBubble(int id) const {
  const StorageMergeBoard& saved = board_.storageBoard();
  const HotelGlobalConfig& global = HotelConfigManager::Instance().Global();
  const MergeItem* row = MergeConfigManager::GetItemConfig(id);
  const bool today = IsToday(saved.lastProductBubbleTime);
  if (!row || (today ? *saved.todayBubbleCount : 0) >= global.TodayMaxBubbleCount) return false;
  // An item whose row says 0 may still come once a day, because the limit is at least 1.
  if (today && saved.todayBubbleInfo.Get(id) >= std::max(row->Day_bubble_count, 1)) return false;
  const auto pause = ServerNow() - saved.lastProductBubbleTime.When();
  // A last bubble that seems to lie in the future, as after the clock was set back, gives a
  // negative pause and does not block new ones.
  return pause < seconds(0) || pause >= seconds(global.ProductBubbleCD);
}

bool MergeBubbles::MergeToProdcutBubble(int index, int mergedId) {
  // The cell must hold an item that has a row; it is the result of the merge, while mergedId is
  // what was merged.
  const MergeItem& row = *board_.Cell(index).row;
  if (!UnlockManager::IsOpen(UnlockManager::MergeUnlockType::GuideBubbleOpen)) return false;
  if (GameRandom().Int(0, 100) >= GetOccurBubbleRate(mergedId) || !TodayIsCanProductBubble(row.Id)) return false;
  const int target = board_.FindEmptyGrid(index);
  if (target == NoCell || board_.GetBoardItemCountByType(MergeItemStatus::bubble) >= MostAtOnce) return false;
  const int drawn = WeightedSelectionIndex(row.Unlcok_power_bubble, [](int weight) { return weight; });
  // The place in the weights is the kind: 1 is for video, and whatever else comes out of the draw
  // counts as diamonds.
  const Kind kind = drawn == ForVideo ? ForVideo : ForDiamonds;
  // Without a video to show there is no bubble at all, not one for diamonds instead. The merge
  // counts stay, so the raised chance is kept for the next merge.
  if (kind == ForVideo && !AdLogicManager::Instance().ShouldShowRV(eAdReward::E_SpeedUpBubble, true)) return false;

  // From here on the bubble is certain. Its count goes, so the chance starts again from the base
  // rate.
  board_.storageBoard().mergeCounts.Remove(mergedId);
  RecordBubbleInfo(row.Id);
  Blow(target, row.Id, kind, index);

  const ReportExtras type = {{"type", kind == ForVideo ? "rv" : "gem"}};
  const MergeEventArgs::Item item = MergeReports::Of(row);
  LarkmoorBiManager::SendMergeEvent(
      {.type = MergeItemChangeBubbleCreate, .a = item, .b = item, .c = item, .isChange = true, .extras = type});
  LarkmoorBiManager::SendGameEvent(GameEventBubblePop, type);
  return true;
}

void MergeBubbles::Blow(int index, int id, Kind kind, int from) {
  board_.SetNewBoardItem(index, id, MergeItemStatus::bubble, RefreshItemSource::mergeBubble, from);
  board_.Cell(index).record->bubbleType = kind;
  // Set before the guide is called, so that a guide asking for the latest bubble finds this one.
  nowBubbleIndex = index;
  if (kind == ForVideo) HotelWorldGuideManager::Instance().DoCheckMergeBubbleGuide(true);
}

void MergeBubbles::BurstIfDue(int index) {
  const MergeCell cell = board_.Cell(index);
  if (!cell.Is(MergeItemStatus::bubble) || cell.record->isPause || GetBubbleLeftCdTime(index)) return;
  board_.SetNewBoardItem(index, MergeIds::BurstBubble, MergeItemStatus::open, RefreshItemSource::bubbleBurst);
  // The cell was read before the change, so the report names the item that was in the bubble, not
  // the coins.
  MergeReports::Changed(MergeItemChangeBubbleBreak, *cell.row);
}

void MergeBubbles::RecordBubbleInfo(int id) {
  StorageMergeBoard& saved = board_.storageBoard();
  // Yesterday's figures must go before the stamp is renewed below; afterwards they would pass for
  // today's.
  if (!IsToday(saved.lastProductBubbleTime)) {
    saved.todayBubbleCount = 0;
    saved.todayBubbleInfo.Clear();
  }
  ++saved.todayBubbleCount;
  saved.todayBubbleInfo.Set(id, saved.todayBubbleInfo.Get(id) + 1);
  saved.lastProductBubbleTime = ServerNow();
}

}  // namespace larkmoor
