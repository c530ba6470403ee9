#include "game/merge/windows/CellSummary.h"

#include "game/ads/AdLogicManager.h"
#include "game/config/MergeTables.h"
#include "game/core/LocalizationManager.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"

namespace larkmoor {

using namespace MergeConfigManager;

std::string CellSummary::Describe(const MergeItem& row) {
  const MergeItemType type = GetItemType(&row);
  const bool booster = type == MergeItemType::wildcard || type == MergeItemType::timeSkip;
  const bool chest = type == MergeItemType::box && GetActiveCostType(&row) != ActiveCostType::none;
  return Localized(row.Item_des, booster ? row.Booster_factor : chest ? GetActiveCost(&row) : row.Value);
}

CellSummary::CellSummary(int index) : description(Localized("UI_info_text1")) {
  MergeManager& merge = MergeManager::Instance();
  const MergeCell cell = merge.Cell(index);
  if (cell.Is(MergeItemStatus::box)) description = Localized("bar_box");
  if (!cell || cell.Is(MergeItemStatus::box)) return;

  row = cell.row;
  description = Describe(*row);
  speedUp = merge.actions.SpeedUpPrice(index);
  speedUpCaption = videoCaption = Localized("button_open");
  splits = merge.actions.IsCanDecompos(index);
  leadsToEpicTasks = cell.Type() == MergeItemType::pad;
  if (merge.actions.IsCanSold(index)) sellFor = row->Sold_gold;

  if (cell.Is(MergeItemStatus::locked)) {
    description = Localized("UI_info_text5");
    speedUpCaption = Localized("button_unlock");
  } else if (cell.Is(MergeItemStatus::bubble)) {
    description = Localized("UI_info_text6");
    secondsLeft = merge.bubbles.GetBubbleLeftCdTime(index).left;
    video = eAdReward::E_SpeedUpBubble;
    offersVideo = merge.bubbles.IsForVideo(index);
  } else if (merge.actions.CanUse(index)) {
    description = Localized("bar_use", description);
  } else if (cell.Is(MergeItemStatus::time)) {
    video = eAdReward::E_ActiveItem;
    if (GetActiveCostType(row) == ActiveCostType::time_inactive) clockMinutes = GetActiveCost(row);
  } else if (const MergeWait wait = merge.producers.WaitOf(index)) {
    const bool opening = bool(merge.producers.GetLeftActiveTime(index));
    const bool timed = !opening && IsTimeProductItem(row);
    secondsLeft = wait.left;
    speedUpCaption = videoCaption = Localized("button_speedup");
    if (timed) return;

    sellFor = 0;
    video = merge.Kind().SpeedUpVideo();
    offersVideo = (opening || speedUp) && IsOpenRvSpeedUp(row);
    if (opening) return;

    description = Localized("bar_recharging");
    speedUpCaption = Format("+{0}", merge.actions.SpeedUpCharges(index, CellActions::Payment::Balance));
    videoCaption = Format("+{0}", merge.actions.SpeedUpCharges(index, CellActions::Payment::Video));
  } else if (cell.Type() == MergeItemType::box && GetActiveCostType(row) != ActiveCostType::none) {
    description = Localized("bar_unpack");
  }
}

std::string CellSummary::ConvertTime(int seconds) {
  if (seconds <= 60) return Format("{0}{1}", seconds, Localized("UI_common_time_second"));
  if (seconds < 3600) return Localized("time_left_minutes", seconds / 60, seconds % 60);
  return Localized("time_left_hours", seconds / 3600, seconds % 3600 / 60);
}

}  // namespace larkmoor
