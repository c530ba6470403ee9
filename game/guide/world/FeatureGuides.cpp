// Guides to what opens beside the board: the store, the other kinds of orders, and the hotel's journal.
#include "game/guide/world/BoardSteps.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/hotel/reputation/JournalController.h"
#include "game/merge/orders/MergeEpicTaskController.h"
#include "game/merge/orders/MergeTaskController.h"
#include "game/merge/orders/MergeTaskTipsController.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/windows/MergeMainController.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/shop/store/windows/ShopCell.h"
#include "game/shop/store/windows/ShopControllerNew.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

using enum HotelWorldGuideStepEnum;

constexpr float Moment = 0.2f, WindowComesIn = 0.5f, StoreScrolls = 1;

// --- The store

constexpr int DailyDeals = 1, FlashSale = 2;

MakeStep OpenStore(int tutorialId, int page) {
  return [=]() -> GuideStep {
    if (!IsBoardInFront()) return {};
    const auto open = [page] { UIManager::Instance().OpenWindow(UINameConst::ShopUI, {page}); };
    return TapStep(tutorialId, MergeMainController::Instance()->tipsTrans(), open);
  };
}

GuideStep TakeFreeGift() {
  const auto store = ShopControllerNew::Instance();
  const auto gift = store ? store->FindPiggyItem() : nullptr;
  return gift ? TapStep(
                    402, gift->BuyBtnTransform(), [gift] { gift->OnBuyEvent(); }, StoreScrolls)
              : GuideStep();
}

Ref<SceneObject> FlashSaleTools() {
  const auto store = ShopControllerNew::Instance();
  return store ? store->FindFlashItemRefreshTrans() : nullptr;
}

GuideStep ShowFlashSale() {
  const auto tools = FlashSaleTools();
  GuideStep step = tools ? LookStep(1002, tools->Parent()->Parent(), StoreScrolls) : GuideStep();
  if (step) step->npcScale = 0.65f;  // the shelf leaves little room
  return step;
}

// --- Orders

void TellOfDailyOrders() {
  const auto open = [] {
    CurrencyUtils::Show(TopCurrencyType::AllExceptWand);
    MergeTaskController::Open(0);
  };
  if (!DialogueModel::Instance().TryShowDialogue(DialogueTriggerType::OnUnlockDailyTask, "101", open,
                                                 {.force = true, .hasMask = true, .isShowMainUi = false})) {
    open();
  }
}

GuideStep TapDailyOrder() {
  const auto strip = MergeTaskTipsController::Instance();
  const auto hint = strip && IsBoardInFront() ? strip->HintOf(MergeTaskTipsItem::DailyTaskId) : nullptr;
  return hint ? TapStep(901, hint->Find("Root"), TellOfDailyOrders, Moment) : GuideStep();
}

GuideStep InUpperRows(GuideStep step) {
  constexpr int LastLowCell = 29;
  if (step) step->usePos2 = MergeBoard::Instance()->FindPadItem() > LastLowCell;
  return step;
}

GuideStep TapPad() {
  const auto board = MergeBoard::Instance();
  if (!board) return {};
  const int cell = board->FindPadItem();
  return InUpperRows(CellStep(1101, cell, [board, cell] { board->Use(cell); }));
}

GuideStep OpenEpicOrders() {
  const auto board = MergeBoard::Instance();
  if (!board) return {};
  const auto open = [board] { board->popups.OnShowEpicTaskBubbleClick(); };
  return InUpperRows(TapStep(1102, board->popups.PadEntress(), open, Moment));
}

MakeStep ShowEpicOrder(int tutorialId, float delay) {
  return [=] {
    const auto window = MergeEpicTaskController::Instance();
    return window ? LookStep(tutorialId, window->GetFirstEpicItem(), delay) : GuideStep();
  };
}

// --- The journal

bool HasFirstReputation(int) {
  constexpr int FirstMap = 11;
  return ClientMgr::Instance().CurMapId() == FirstMap && HotelReputationModel::Instance().GetCurLv(FirstMap) == 1;
}

GuideStep OpenJournal() {
  const auto hud = UIMainGroupController::Instance();
  if (!hud) return {};
  GuideStep step = TapStep(
      6302, hud->ReputationTrans(), [hud] { hud->ClickOnReputation(); }, WindowComesIn);
  if (step) step->waitNextUI = true;
  return step;
}

MakeStep ShowInJournal(int tutorialId, Ref<SceneObject> (JournalController::*part)() const) {
  return [=] {
    const auto journal = UIManager::Instance().GetOpenedWindowByPath(UINameConst::JournalUI).As<JournalController>();
    return journal ? LookStep(tutorialId, (*journal.*part)()) : GuideStep();
  };
}

}  // namespace

REGISTER(WorldGuide, .step = MergeGameStore, .steps = {OpenStore(401, DailyDeals), TakeFreeGift});
REGISTER(WorldGuide, .step = MergeFlashSale,
         .steps = {OpenStore(1001, FlashSale), ShowFlashSale, [] { return LookStep(1003, FlashSaleTools()); }});
REGISTER(WorldGuide, .step = MergeDailyTask, .steps = {TapDailyOrder});
REGISTER(WorldGuide, .step = MergeEpicTask,
         .steps = {TapPad, OpenEpicOrders, ShowEpicOrder(1103, WindowComesIn), ShowEpicOrder(1104, 0)});
REGISTER(WorldGuide, .step = ReputationUnlock,
         .steps = {[] { return TalkStep(6301); }, OpenJournal,
                   ShowInJournal(6303, &JournalController::GetStarRatingTrans),
                   ShowInJournal(6304, &JournalController::GetCommentTrans), [] { return TalkStep(6305); }},
         .CanWork = HasFirstReputation);

}  // namespace larkmoor
