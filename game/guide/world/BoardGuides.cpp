// What turns up on the board in time: chests, levels, presents, tired producers, bubbles, and two new lines.
#include "game/guide/world/BoardSteps.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/windows/MergeClickTips.h"
#include "game/merge/windows/MergeLevelTipsController.h"
#include "game/merge/windows/MergeMainController.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/rewards/bar/UICurrencyGroupController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

using enum HotelWorldGuideStepEnum;

constexpr float Flight = 0.65f, Moment = 0.3f, WindowComesIn = 0.45f;

MergeManager& Model() { return MergeManager::Instance(); }
int Selected() { return MergeBoard::Instance() ? MergeBoard::Instance()->SelectIndex() : NoCell; }

// The chest that the guide is at. If nothing is selected any more, `find` looks for it.
int Chest(int (MergeBoard::*find)() const) {
  const auto board = MergeBoard::Instance();
  if (board && board->SelectIndex() == NoCell) board->SelectFocus((*board.*find)());
  return Selected();
}

bool Waits(int cell) { return Model().actions.SpeedUpPrice(cell) || Model().bubbles.IsForVideo(cell); }

GuideStep Select(int tutorialId, int cell) {
  return CellStep(
      tutorialId, cell, [cell] { MergeBoard::Instance()->SelectFocus(cell); }, Flight);
}

// The bar's button for the selected cell, which costs nothing this once.
GuideStep FreeSpeedUp(int tutorialId, bool asVideo) {
  const auto bar = MergeClickTips::Instance();
  const int cell = Selected();
  if (!bar || !CellOnScreen(cell) || !Waits(cell)) return {};
  bar->SetDiamondsText(0);
  bar->SetRvBtnStatus(false);
  bar->SetDiamondsStatus(true);
  GuideStep step = TapStep(
      tutorialId, bar->SpeedBtnTransform(), [=] { bar->OnSpeedUp(asVideo, !asVideo); }, Moment);
  if (step) step->holds = [cell] { return IsBoardInFront() && Selected() == cell && Waits(cell); };
  return step;
}

GuideStep SelectChest() {
  const auto board = MergeBoard::Instance();
  return board ? Select(201, board->GetOneBoxItem()) : GuideStep();
}

GuideStep StartChest() {
  Chest(&MergeBoard::GetOneBoxItem);
  const auto bar = MergeClickTips::Instance();
  return bar ? TapStep(
                   202, bar->TimeBtnTransform(), [bar] { bar->OnClickTime(); }, Moment)
             : GuideStep();
}

GuideStep HurryChest() {
  Chest(&MergeBoard::GetOneBoxItemInActive);
  return FreeSpeedUp(203, true);
}

GuideStep OpenChest() {
  const int cell = Chest(&MergeBoard::GetOneBoxItemActive);
  return CellStep(
      204, cell, [cell] { MergeBoard::Instance()->OperateItem(cell); }, Moment);
}

GuideStep OpenLevel() {
  const auto bar = CurrencyUtils::InsUi();
  const auto open = [] { UIManager::Instance().OpenWindow(MergeLevelTipsController::Path); };
  return bar ? TapStep(701, bar->Find("Root/ExperienceButton"), open, Flight) : GuideStep();
}

GuideStep LevelUp() {
  const auto window =
      UIManager::Instance().GetOpenedWindowByPath<MergeLevelTipsController>(MergeLevelTipsController::Path);
  GuideStep step = window ? ButtonStep(702, window->GetBtnTransform(), WindowComesIn) : GuideStep();
  if (step) step->npcScale = 0.65f;  // beside the window
  return step;
}

GuideStep TakePresent() {
  if (!IsBoardInFront() || Model().FindEmptyGrid(0) == NoCell) return {};
  return ButtonStep(501, MergeMainController::Instance()->rewardBtnTrans());
}

// It waits for as long as the player takes.
void HoldBubble(GuideStep& step, int cell) {
  if (!step) return;
  step->holds = [cell, also = step->holds] { return Model().Cell(cell).Is(MergeItemStatus::bubble) && also(); };
  Model().bubbles.PauseCd(cell);
}

GuideStep SelectBubble() {
  const int cell = Model().bubbles.nowBubbleIndex;
  if (!Model().Cell(cell).Is(MergeItemStatus::bubble)) return {};
  GuideStep step = Select(801, cell);
  HoldBubble(step, cell);
  return step;
}

// Only the hand shows these merges, and the player is free meanwhile.
std::vector<MakeStep> TeachLine(int firstItem, int firstTutorialId) {
  constexpr int Merges = 3;
  std::vector<MakeStep> steps;
  for (int i = 0; i < Merges; ++i) {
    steps.push_back([=]() -> GuideStep {
      const int item = firstItem + i;
      std::vector<int> pair = Model().moves.FindTipsByType(true, item);
      if (pair.empty()) pair = Model().moves.FindTipsByType(false, item);
      GuideStep step = MergeStep(firstTutorialId + i, pair);
      if (const auto board = MergeBoard::Instance()) board->hints.specialTipsId = step ? item : NoItem;
      if (step) step->showMask = step->isShowNpc = false;
      return step;
    });
  }
  return steps;
}

}  // namespace

REGISTER(WorldGuide, .step = MergeGameBoxGuide, .steps = {SelectChest, StartChest, HurryChest, OpenChest});
REGISTER(WorldGuide, .step = MergeGameLevelUp, .steps = {OpenLevel, LevelUp});
REGISTER(WorldGuide, .step = MergeGameBoxRewardBag, .steps = {TakePresent});
REGISTER(WorldGuide, .step = MergeGameSpeedUp, .steps = {[] { return FreeSpeedUp(301, false); }});
REGISTER(WorldGuide, .step = MergeGameBubble, .steps = {SelectBubble, [] { return FreeSpeedUp(802, true); }});
REGISTER(WorldGuide, .step = MergeCleanerCombine, .steps = TeachLine(MergeIds::CleanerSeed, 1411), .resumesUpTo = 2);
REGISTER(WorldGuide, .step = MergeClothLineCombine, .steps = TeachLine(MergeIds::ClothSeed, 1511), .resumesUpTo = 2);

}  // namespace larkmoor
