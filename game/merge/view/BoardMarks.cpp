/*
 * Keeps the signs on the item views in step with orders, epic orders and finished guides.
 * RefreshTask takes the demands from the model into wanted_ and goes over the whole grid, while
 * CellChanged works on one cell with that stored copy, so new demands show only after the next
 * RefreshTask. The signs belong to the views, so a new view must have them set again.
 */
#include "game/merge/view/BoardMarks.h"

#include "game/core/GameEventDispatcher.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/EpicTaskManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/view/MergeBoardItem.h"

namespace larkmoor {
namespace {

// Once its guide is over, the producer of such a line asks for taps until one of these orders is done.
const struct {
  HotelWorldGuideStepEnum guide;
  int producer, room;
  std::vector<int> orders;
} TaughtLines[] = {
    {HotelWorldGuideStepEnum::MergeCleanerCombine, MergeIds::Cleaner, 1, {90001040, 90001130}},
    {HotelWorldGuideStepEnum::MergeClothLineCombine, MergeIds::Cloth, 2, {4007010}},
};

}  // namespace

void BoardMarks::Listen() {
  GameEventDispatcher::Instance().AddListener(TaskEvent::TASK_REFRESH, &board_, [this] { RefreshTask(); });
}

void BoardMarks::RefreshTask() {
  if (!board_.IsLive()) return;
  wanted_ = MergeManager::Instance().Kind().Wanted();
  for (int index = 0; index < int(board_.Grids().size()); ++index) RefreshGridState(index);
  SetPadNewStatus();
  ShowTapImages();
}

void BoardMarks::CellChanged(int index) {
  RefreshGridState(index);
  SetPadNewStatus();
  ShowTapImages();
}

void BoardMarks::RefreshGridState(int index) {
  const auto view = board_.GetGridByIndex(index);
  if (!view) return;
  // Each sign is set on or off here, so one that no longer applies goes away. A cell that isn't
  // open gets none of the three.
  const bool open = MergeManager::Instance().IsOpen(index);
  view->SetMark(MergeBoardItem::Task, open && wanted_.orders.contains(view->Id()));
  view->SetMark(MergeBoardItem::EpicTask, open && wanted_.epic.contains(view->Id()));
  view->SetMark(MergeBoardItem::DirtyTask, open && wanted_.dirty.contains(view->Id()));
}

void BoardMarks::SetPadNewStatus() {
  // FindPadItem asks the model's current board, and its indices fit these views only while the
  // board is live.
  const auto pad = board_.IsLive() ? board_.GetGridByIndex(board_.FindPadItem()) : nullptr;
  if (!pad) return;
  EpicTaskManager& epic = EpicTaskManager::Instance();
  // Ready outranks new, so the two signs exclude each other.
  const bool ready = epic.IsHaveCanCompeleteEpicTask();
  pad->SetMark(MergeBoardItem::EpicReady, ready);
  pad->SetMark(MergeBoardItem::EpicNew, !ready && epic.GetNewFlag());
}

void BoardMarks::ShowTapImages() {
  for (const auto& line : TaughtLines) {
    if (!HotelWorldGuideManager::Instance().IsFinished(line.guide)) continue;
    auto view = board_.GetGridByIndex(board_.GetGridById(line.producer));
    // Without an open item of the first id, the next id up gets the sign.
    if (!view) view = board_.GetGridByIndex(board_.GetGridById(line.producer + 1));
    const auto done = [&](int order) { return TaskManager::Instance().IsFinishTask(order, line.room); };
    // One finished order is enough: once 90001040 is done in room 1, the sign goes even if
    // 90001130 isn't.
    if (view) view->SetMark(MergeBoardItem::TapMe, std::none_of(line.orders.begin(), line.orders.end(), done));
  }
}

}  // namespace larkmoor
