// The guides of the plumbing days: into the cellar, the first merges and the first order.
#include "game/events/plumbing/MergePlumbingTaskController.h"
#include "game/guide/world/BoardSteps.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/MergeTaskTipsController.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/windows/MergeMainController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

using enum HotelWorldGuideStepEnum;

constexpr float WindowComesIn = 0.5f, Moment = 0.3f;
constexpr int Crate = 33341, Cleaner = 30304, Clogged = 33302, Bend = 33201, Pipe = 33101;

Ref<SceneObject> InWindow(const char* path, const char* part) {
  const auto window = UIManager::Instance().GetOpenedWindowByPath<UIWindow>(path);
  return window ? window->GetItem(part) : nullptr;
}

MakeStep Press(int tutorialId, const char* window, const char* button) {
  return [=] { return ButtonStep(tutorialId, InWindow(window, button), WindowComesIn); };
}

GuideStep PointAtButton() {
  const auto hud = UIMainGroupController::Instance();
  return hud ? ButtonStep(1300, hud->GetButton(ButtonType::Plumbing), Moment) : GuideStep();
}

MakeStep MergeTwo(int tutorialId, int item) {
  return [=] { return MergeStep(tutorialId, MergeManager::Instance().moves.FindTipsByType(false, item)); };
}

GuideStep TapCrate() {
  const auto board = MergeBoard::Instance();
  const int cell = board ? board->FindOneProductItem(Crate) : NoCell;
  return CellStep(1305, cell, [cell] {
    MergeBoard::Instance()->SelectFocus(cell);
    MergeBoard::Instance()->OperateItem(cell);
  });
}

GuideStep CleanOne() {
  const auto board = MergeBoard::Instance();
  return board ? MergeStep(1309, {board->GetGridById(Clogged), board->GetGridById(Cleaner)}) : GuideStep();
}

GuideStep OpenOrder() {
  const auto strip = MergeTaskTipsController::Instance();
  const auto hint = strip && IsBoardInFront() ? strip->HintOf(MergePlumbingTaskManager::FirstOrder) : nullptr;
  return hint ? ButtonStep(1313, hint->Find("Root"), Moment) : GuideStep();
}

MakeStep LayPipe(int tutorialId) {
  return [=]() -> GuideStep {
    const auto window = MergePlumbingTaskController::Instance();
    if (!window || !window->NextPipe()) return {};
    GuideStep step = TapStep(tutorialId, window->NextPipe(), {}, WindowComesIn);
    if (!step) return {};
    step->endTarget = window->NextSlot();
    step->holds = [window, pipe = window->NextPipe()] { return window && window->NextPipe() == pipe; };
    return step;
  };
}

GuideStep FillOrder() {
  const auto window = MergePlumbingTaskController::Instance();
  return window ? ButtonStep(1316, window->CompleteButton(), Moment) : GuideStep();
}

GuideStep OpenLevels() {
  return IsBoardInFront() ? ButtonStep(1317, MergeMainController::Instance()->eventBtnTrans(), Moment) : GuideStep();
}

GuideStep LookAtStars() {
  GuideStep step =
      LookStep(1318, InWindow("MergePlumbing/MergePlumbingInformation", "Root/ProgressGroup"), WindowComesIn);
  if (step) step->callbackInside = [] { UIManager::Instance().OpenWindow("MergePlumbing/MergePlumbingSwitch"); };
  return step;
}

}  // namespace

REGISTER(WorldGuide, .step = MergePlumbingStart,
         .steps = {PointAtButton, Press(1301, "MergePlumbing/MergePlumbingRv", "Root/Button")});
REGISTER(WorldGuide, .step = MergePlumbingCombine1,
         .steps = {MergeTwo(1304, Bend), TapCrate, MergeTwo(1308, Bend + 1), CleanOne, MergeTwo(1311, Pipe), OpenOrder},
         .resumesUpTo = 5);
REGISTER(WorldGuide, .step = MergePlumbingTask,
         .steps = {LayPipe(1314), LayPipe(1315), FillOrder, OpenLevels, LookAtStars, [] { return TalkStep(1319); }});

}  // namespace larkmoor
