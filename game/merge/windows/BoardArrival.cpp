#include "game/merge/windows/BoardArrival.h"

#include "game/config/HotelConfigManager.h"
#include "game/core/AppConst.h"
#include "game/core/HotelConst.h"
#include "game/flow/UnlockManager.h"
#include "game/flow/guides/GuideHooks.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/board/MergeReports.h"
#include "game/merge/orders/TaskManager.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/shop/store/StoreModel.h"

namespace larkmoor::BoardArrival {
namespace {

using enum HotelWorldGuideStepEnum;
using UnlockManager::IsOpen;
using UnlockManager::MergeUnlockType;

HotelWorldGuideManager& Guides() { return HotelWorldGuideManager::Instance(); }

void Offer(HotelWorldGuideStepEnum step, bool force) {
  if (!Guides().IsRunning()) Guides().CheckGuide(step, HotelConst::MinLevelId, force);
}

void OfferMainGuides() {
  constexpr int Lobby = 1;
  const auto isDue = [](HotelWorldGuideStepEnum step, int taskId) {
    return !Guides().IsFinished(step) && !TaskManager::Instance().IsFinishTask(taskId, Lobby);
  };
  if (isDue(MergeGameCombineGuide1, AppConst::firstTaskId)) Offer(MergeGameCombineGuide1, false);
  if (Guides().IsFinished(MergeGameCombineGuide1) && isDue(MergeGameCombineGuide2, AppConst::secondTaskId)) {
    Offer(MergeGameCombineGuide2, false);
  }
  Guides().DoCheckMergeBoxGuide(false);
  if (IsOpen(MergeUnlockType::ShopGuideLevel) && StoreModel::Instance().IsCanBuyPiggyStoreItem()) {
    Offer(MergeGameStore, true);
  }
  const std::vector<int>& rewardList = HotelConfigManager::Instance().Global().GuideTempStorageCollect;
  if (!Guides().IsRunning() && rewardList.size() > 1) Guides().DoCheckMergeRewardBagGuide(true, rewardList[1]);
  if (IsOpen(MergeUnlockType::FlashSaleUnlockLevel)) Offer(MergeFlashSale, true);
}

}  // namespace

FILL_HOOK(GuideHooks::HasOpenChest, [] { return MergeManager::Instance().producers.IsHaveOpenBox(); });
FILL_HOOK(GuideHooks::HasWaitingGifts, [] { return MergeManager::Instance().rewards.GetRewardCount() > 0; });
FILL_HOOK(GuideHooks::IsOrderDone,
          [](int taskId, int roomId) { return TaskManager::Instance().IsFinishTask(taskId, roomId); });

Routine CheckForceGuide() {
  const MergeManager& merge = MergeManager::Instance();
  merge.Kind().OnArrive();
  if (merge.boardType() != BoardType::defaultBoard) co_return;
  OfferMainGuides();
  co_await Seconds{0.7};
  if (!Guides().IsRunning() && IsOpen(MergeUnlockType::EpicTaskUnlockLevel) && GivePad()) TellOfEpicTasks(false);
}

bool GivePad() {
  MergeManager& merge = MergeManager::Instance();
  if (merge.IsHavePadItem()) return true;
  const int cell = merge.FindEmptyGrid(0);
  if (cell == NoCell) return false;
  merge.SetNewBoardItem(cell, MergeIds::Pad, MergeItemStatus::open, RefreshItemSource::notDeal);
  const MergeItem& pad = *merge.Cell(cell).row;
  MergeReports::Changed(MergeItemChangeEpictaskGivepad, pad, {{"min", pad.Booster_factor}});
  return true;
}

void TellOfEpicTasks(bool force) {
  const auto told = [] {
    CurrencyUtils::Show(TopCurrencyType::AllExceptWand);
    Offer(MergeEpicTask, true);
  };
  // The story is told once, but the guide comes until it has been followed: the game may have ended in between.
  if (!DialogueModel::Instance().TryShowDialogue(DialogueTriggerType::OnUnlockEpicTask, "101", told,
                                                 {.force = force, .hasMask = true, .isShowMainUi = false})) {
    Offer(MergeEpicTask, true);
  }
}

}  // namespace larkmoor::BoardArrival
