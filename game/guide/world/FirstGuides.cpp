// A new player's first minutes: three merges make a producer, whose first gift fills the first order; then the first
// place in the room asks for the second.
#include "game/core/AppConst.h"
#include "game/guide/world/BoardSteps.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/MergeTaskController.h"
#include "game/merge/orders/MergeTaskItem.h"
#include "game/merge/orders/MergeTaskTipsController.h"
#include "game/merge/orders/TaskManager.h"
#include "game/merge/view/MergeBoard.h"

namespace larkmoor {
namespace {

using enum HotelWorldGuideStepEnum;
using AppConst::firstTaskId, AppConst::secondTaskId;

constexpr float Flight = 0.5f, WindowComesIn = 0.45f;
constexpr float BesideCard = 0.72f;  // the speaker fits between it and the edge of the screen

MakeStep MergeHinted(int tutorialId) {
  return [=]() -> GuideStep {
    const auto board = MergeBoard::Instance();
    if (!board) return {};
    board->hints.AutoTips(true);
    return MergeStep(tutorialId, board->hints.mergeTipList());
  };
}

MakeStep MergeOutputs(int tutorialId) {
  return [=] { return MergeStep(tutorialId, MergeManager::Instance().moves.FindTipsByType(false)); };
}

MakeStep Produce(int tutorialId, RefreshItemSource source) {
  return [=]() -> GuideStep {
    const auto board = MergeBoard::Instance();
    if (!board) return {};
    const int cell = board->FindOneProductItem();
    const auto produce = [board, cell, source] {
      board->Focus(cell);
      board->OperateItem(cell, source);
    };
    return CellStep(tutorialId, cell, produce, Flight / 2);
  };
}

GuideStep ShowWhatIsWanted() {
  const auto board = MergeBoard::Instance();
  const Task* order = TaskManager::Instance().GetTaskById(firstTaskId);
  if (!board || !order || order->DemandsStr.empty()) return {};
  return LookStep(115, CellOnScreen(board->GetGridById(order->DemandsStr.front())), Flight);
}

MakeStep OpenOrder(int tutorialId, int taskId) {
  return [=]() -> GuideStep {
    const auto strip = MergeTaskTipsController::Instance();
    const auto hint = strip && IsBoardInFront() ? strip->HintOf(taskId) : nullptr;
    if (!hint) return {};
    return TapStep(tutorialId, hint->Find("Root"), [taskId] { MergeTaskController::Open(taskId); });
  };
}

MakeStep PressOrder(int tutorialId, int taskId) {
  return [=]() -> GuideStep {
    const auto window = MergeTaskController::Instance();
    const auto card = window ? window->FindTaskItemByTaskId(taskId) : nullptr;
    GuideStep step = card ? ButtonStep(tutorialId, card->completeBtnTransform(), WindowComesIn) : GuideStep();
    if (step) step->npcScale = BesideCard;
    return step;
  };
}

GuideStep TapFirstPlace() {
  const auto room = UIDecorationMainController::I();
  const auto bubble = room ? room->GetBubble(AppConst::firstNodeId) : nullptr;
  if (!bubble || !TaskManager::Instance().IsCurTask(secondTaskId)) return {};
  const auto open = [] { MergeTaskController::Open(secondTaskId); };
  return TapStep(107, &bubble->Object(), open, WindowComesIn);
}

}  // namespace

// They give up for good, for buttons stay locked until they are over.
REGISTER(WorldGuide, .step = MergeGameCombineGuide1,
         .steps = {MergeHinted(101), MergeHinted(102), MergeHinted(103), Produce(104, RefreshItemSource::product),
                   ShowWhatIsWanted, OpenOrder(105, firstTaskId), PressOrder(106, firstTaskId)},
         .resumesUpTo = 5, .errorRestart = false);

REGISTER(WorldGuide, .step = MergeGameClickNode, .steps = {TapFirstPlace, PressOrder(108, secondTaskId)},
         .errorRestart = false);

REGISTER(WorldGuide, .step = MergeGameCombineGuide2,
         .steps = {Produce(109, RefreshItemSource::newGuide), Produce(110, RefreshItemSource::notDeal),
                   MergeOutputs(111), MergeHinted(112), OpenOrder(113, secondTaskId), PressOrder(114, secondTaskId)},
         .resumesUpTo = 4, .errorRestart = false);

}  // namespace larkmoor
