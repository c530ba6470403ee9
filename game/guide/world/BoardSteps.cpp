#include "game/guide/world/BoardSteps.h"

#include "game/merge/board/MergeManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/windows/MergeMainController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

int IdAt(int cell) { return MergeManager::Instance().Cell(cell).Id(); }

}  // namespace

bool IsBoardInFront() {
  const auto window = MergeMainController::Instance();
  return window && window->uiAnimateType() == MergeMainController::AnimateType::show &&
         UIManager::Instance().GetCurrentFocusWindow() == window;
}

Ref<SceneObject> CellOnScreen(int cell) {
  const auto board = MergeBoard::Instance();
  return board && IsBoardInFront() && board->GetGridByIndex(cell) ? board->Tile(cell) : nullptr;
}

GuideStep CellStep(int tutorialId, int cell, Callback<> onTap, float delay) {
  GuideStep step = TapStep(tutorialId, CellOnScreen(cell), std::move(onTap), delay);
  if (step) step->holds = [cell, id = IdAt(cell)] { return IsBoardInFront() && IdAt(cell) == id; };
  return step;
}

GuideStep MergeStep(int tutorialId, const std::vector<int>& pair) {
  constexpr float LastMergeSettles = 0.35f;
  if (pair.size() < 2) return {};
  const int from = pair[1], to = pair[0];
  const MergeMoves::Drop drop = MergeManager::Instance().moves.Judge(from, to);
  if (drop != MergeMoves::Drop::Merge && drop != MergeMoves::Drop::Deliver) return {};
  GuideStep step = TapStep(tutorialId, CellOnScreen(from), {}, LastMergeSettles);
  if (!step) return {};
  step->endTarget = CellOnScreen(to);
  step->holds = [=] { return IsBoardInFront() && MergeManager::Instance().moves.Judge(from, to) == drop; };
  return step;
}

}  // namespace larkmoor
