#include "game/merge/board/MergeMoves.h"

#include "game/core/EventDispatcher.h"
#include "game/core/events/MergeEvents.h"
#include "game/flow/UnlockManager.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/board/MergeReports.h"
#include "game/sdk/storage/StorageMergeBoard.h"

namespace larkmoor {
namespace {

using namespace MergeConfigManager;

constexpr int BoxWithoutWeb = -2;  // as a cell's state
constexpr int FirstLevelWithExperience = 5;

bool CanRaise(const MergeItem& wildcard, const MergeCell& target) {
  return target.IsOpen() && IsCanOmnipoten(target.row) && target.row->Level <= wildcard.Booster_factor &&
         !IsCanProductItem(target.row) && IsCanMergeItem(target.row);
}

}  // namespace

bool MergeMoves::CanCarry(int index) const {
  const MergeCell cell = board_.Cell(index);
  return cell.IsOpen() || cell.Is(MergeItemStatus::bubble);
}

MergeMoves::Drop MergeMoves::Judge(int from, int to) const {
  const MergeCell held = board_.Cell(from), target = board_.Cell(to);
  if (!CanCarry(from) || target.index == NoCell || from == to) return Drop::Home;
  if (!target) return Drop::Swap;
  if (held.Id() == target.Id()) {
    const bool free = target.IsOpen() || target.Is(MergeItemStatus::locked);
    return held.IsOpen() && free && IsCanMergeItem(target.row) ? Drop::Merge : Drop::Home;
  }
  if (!target.IsOpen()) return Drop::Home;
  if (!held.IsOpen()) return Drop::Swap;  // what is in a bubble isn't the player's yet
  if (IsOmnipoten(held.row)) return CanRaise(*held.row, target) ? Drop::Wildcard : Drop::Home;
  const BoardKind& kind = board_.Kind();
  if (kind.Needs(target.Id(), held.Id())) return kind.Takes(target, held.Id()) ? Drop::Deliver : Drop::Home;
  return Drop::Swap;
}

MergeMoves::Drop MergeMoves::Make(int from, int to) {
  const Drop drop = Judge(from, to);
  if (drop == Drop::Swap) board_.SwapBoardItem(from, to);
  if (drop == Drop::Merge) Merge(from, to, RefreshItemSource::mergeOk);
  if (drop == Drop::Wildcard) Merge(from, to, RefreshItemSource::mergeOk_omnipoten);
  if (drop == Drop::Deliver) board_.Kind().Deliver(to, from);
  return drop;
}

void MergeMoves::Merge(int from, int to, RefreshItemSource source) {
  const MergeCell target = board_.Cell(to);
  const MergeItem &merged = *target.row, &result = *GetItemConfig(merged.Next_level);
  const int taken = target.record->productCount + board_.Cell(from).record->productCount;

  board_.RemoveBoardItem(from);
  board_.SetNewBoardItem(to, result.Id, MergeItemStatus::open, source, from);
  // What was taken out of two chests is missing in the better one. An empty one could never be got rid of.
  if (GetItemType(&merged) == MergeItemType::box) {
    board_.Cell(to).record->productCount = std::min(taken, std::max(result.Output_amount - 1, 0));
  }
  const bool opened = TryOpenBoxes(to);
  board_.counters.AddMergeCount(merged.Id, result.Id);

  const MergeItem* bonus = nullptr;
  if (board_.bubbles.MergeToProdcutBubble(to, merged.Id)) {
    bonus = &result;
  } else {
    if (MergeToProdcutExp(to)) bonus = GetItemConfig(MergeIds::Experience);
    board_.offers.MergeToProductRvLevelUpItem(to, merged.Id);
  }

  using MergeReports::Of;
  const MergeEventArgs::Item extra = bonus ? Of(*bonus) : MergeEventArgs::Item{};
  MergeEventArgs report{.type = MergeEventMerge, .a = Of(merged), .b = Of(merged), .c = Of(result), .isLock = opened};
  report.extras = {{"bonus", bonus != nullptr}, {"merge_line", extra.line}, {"level", extra.level}};
  LarkmoorBiManager::SendMergeEvent(report);
  if (source == RefreshItemSource::mergeOk_omnipoten) {
    report.type = MergeItemChangeUseWildcard;
    LarkmoorBiManager::SendMergeEvent(report);
  }
  EventDispatcher::DispatchEvent(Events::MergeSuccess);
}

bool MergeMoves::TryOpenBoxes(int index) {
  bool opened = false;
  for (int near : board_.Around(index)) {
    const MergeCell cell = board_.Cell(near);
    if (!cell.Is(MergeItemStatus::box)) continue;
    const bool free = cell.record->state == BoxWithoutWeb || board_.IsNeedDirectOpenItem(cell.Id());
    board_.SetNewBoardItem(near, cell.Id(), free ? MergeItemStatus::open : MergeItemStatus::locked,
                           RefreshItemSource::unlock);
    opened = true;
  }
  return opened;
}

bool MergeMoves::MergeToProdcutExp(int index) {
  const MergeCell cell = board_.Cell(index);
  const int target = board_.FindEmptyGrid(index);
  if (target == NoCell || cell.row->Level < FirstLevelWithExperience || cell.Type() == MergeItemType::exp ||
      !UnlockManager::IsOpen(UnlockManager::MergeUnlockType::MergeOutXPLevel)) {
    return false;
  }
  board_.SetNewBoardItem(target, MergeIds::Experience, MergeItemStatus::open, RefreshItemSource::exp, index);
  return true;
}

std::vector<int> MergeMoves::FindTipsByType(bool webbed, int onlyId) const {
  const std::vector<MergeCell> cells = board_.Cells();
  for (const MergeCell& first : cells) {
    if (!(webbed ? first.Is(MergeItemStatus::locked) : first.IsOpen()) || (onlyId > 0 && first.Id() != onlyId))
      continue;
    for (const MergeCell& partner : cells) {
      if (partner.row == first.row && Judge(partner.index, first.index) == Drop::Merge) {
        return {first.index, partner.index};
      }
    }
  }
  return {};
}

}  // namespace larkmoor
