/*
 * Waits until the board has been quiet for a while, then picks two cells that can be merged and
 * marks their views as hinted. The board's Tick drives it; touches, held items and changed cells
 * restart the clock, and the pair is dropped once one of its own cells changes.
 */
#include "game/merge/view/BoardHints.h"

#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/view/MergeBoardItem.h"

namespace larkmoor {
namespace {

constexpr double Patience = 2.6;

}  // namespace

void BoardHints::AutoTips(bool force) {
  MergeManager& merge = MergeManager::Instance();
  if (force) SetPair({});
  // A pair that begins with a webbed cell stays. An ordinary one still gives way to a webbed one
  // found later, but not to another ordinary one.
  if (!pair_.empty() && merge.Cell(pair_[0]).Is(MergeItemStatus::locked)) return;
  std::vector<int> pair = merge.moves.FindTipsByType(true, specialTipsId);
  if (pair.empty() && pair_.empty()) pair = merge.moves.FindTipsByType(false, specialTipsId);
  if (!pair.empty()) SetPair(std::move(pair));
}

void BoardHints::SetPair(std::vector<int> pair) {
  const auto show = [&](bool hinted) {
    for (int index : pair_) {
      if (const auto view = board_.GetGridByIndex(index)) view->SetHinted(hinted);
    }
  };
  show(false);
  pair_ = std::move(pair);
  show(true);
}

void BoardHints::Restart() {
  // Not SetPair: after a new layout the old indices lead to other views.
  pair_.clear();
  specialTipsId = NoItem;
  quietSince_ = GameClock().Time();
}

void BoardHints::Tick() {
  if (board_.activeIndex != NoCell) quietSince_ = GameClock().Time();
  if (GameClock().Time() - quietSince_ >= Patience) AutoTips(false);
}

void BoardHints::Touched() {
  if (!HotelWorldGuideManager::Instance().IsRunning()) SetPair({});
  quietSince_ = GameClock().Time();
}

void BoardHints::CellChanged(int index) {
  if (std::find(pair_.begin(), pair_.end(), index) != pair_.end()) SetPair({});
  quietSince_ = GameClock().Time();
}

void BoardHints::Merged(int id) {
  HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
  const bool teaching = guides.CurrentStep() == HotelWorldGuideStepEnum::MergeCleanerCombine ||
                        guides.CurrentStep() == HotelWorldGuideStepEnum::MergeClothLineCombine;
  if (!teaching || id != specialTipsId) return;
  // Cleared first, so that an id set while the step ends isn't wiped.
  specialTipsId = NoItem;
  guides.OnEndOneStep();
  board_.marks.RefreshTask();
}

}  // namespace larkmoor
