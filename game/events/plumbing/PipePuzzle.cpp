#include "game/events/plumbing/PipePuzzle.h"

#include <algorithm>

#include "game/events/plumbing/PlumbingTables.h"
#include "game/merge/board/MergeManager.h"

namespace larkmoor {

PipePuzzle::PipePuzzle(const TaskItemConfig& order)
    : demands_(order.Demands), puzzle_(MergePlumbingTaskManager::Instance().PuzzleOf(order.taskId)) {}

PipePuzzle::State PipePuzzle::Now() const {
  if (!MergeManager::Instance().IsEnoughCount(demands_)) return State::Lacking;
  for (int place = 0; place < Places; ++place) {
    if (IsSlot(place) && !Fits(place)) return State::Open;
  }
  return State::Solved;
}

int PipePuzzle::PlaceOf(int item) const {
  const auto found = std::ranges::find(laid_, item);
  return found == laid_.end() ? -1 : int(found - laid_.begin());
}

// What fits everywhere does so on any slot; on a piece that joins all sides nothing else does.
bool PipePuzzle::Fits(int item, int place) const {
  const MergePlumbingConfigManager& tables = MergePlumbingConfigManager::Instance();
  const auto* thing = tables.MergeItemList.Find(item);
  const auto* piece = tables.PlumbingItemList.Find(Piece(place));
  return thing && piece && (thing->Attr == MergePlumbing::all || thing->Attr == piece->Atrr);
}

bool PipePuzzle::Lay(int item, int place) {
  if (place < 0 || place >= Places || !IsSlot(place) || At(place) != Nothing || Now() != State::Open) return false;
  TakeOut(item);
  laid_[place] = item;
  return true;
}

PipePuzzle::Hint PipePuzzle::NextMove() const {
  const auto fitsEverywhere = [](int id) {
    const auto* item = MergePlumbingConfigManager::Instance().MergeItemList.Find(id);
    return item && item->Attr == MergePlumbing::all;
  };
  for (const bool last : {false, true}) {
    for (const auto [item, count] : demands_) {
      const int lies = PlaceOf(item);
      if (fitsEverywhere(item) != last || (lies >= 0 && Fits(lies))) continue;
      for (int place = 0; place < Places; ++place) {
        const bool taken = Fits(place) && (last || !fitsEverywhere(At(place)));
        if (!IsSlot(place) || taken || !Fits(item, place)) continue;
        return At(place) == Nothing ? Hint{item, place} : Hint{At(place), -1};
      }
    }
  }
  return {Nothing, -1};
}

}  // namespace larkmoor
