// The guides that begin when the player comes home.
#include "game/guide/GuidesAtHome.h"
#include "game/core/AppConst.h"
#include "game/core/EventDispatcher.h"
#include "game/core/HotelConst.h"
#include "game/core/events/SceneEvents.h"
#include "game/flow/UnlockManager.h"
#include "game/flow/WorldCheckModel.h"
#include "game/flow/guides/GuideHooks.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/merge/orders/TaskManager.h"
#include "game/wallet/HotelExperenceModel.h"

namespace larkmoor {
namespace {

using Step = HotelWorldGuideStepEnum;

HotelWorldGuideManager& Guides() { return HotelWorldGuideManager::Instance(); }

bool IsCanShowMergeClickNodeGuide() {
  const Room* room = RoomManager::Instance().CurrentInRoom();
  return Guides().OpenGuide && Guides().IsFinished(Step::MergeGameCombineGuide1) &&
         !Guides().IsFinished(Step::MergeGameClickNode) && room && !room->NeedClean() &&
         TaskManager::Instance().IsCurTask(AppConst::secondTaskId);
}

bool OfferFirstPlace() {
  if (!IsCanShowMergeClickNodeGuide()) return false;
  Guides().CheckGuide(Step::MergeGameClickNode, HotelConst::MinLevelId);
  return true;
}

Routine CheckDoMergeClickNodeGuide() {
  OfferFirstPlace();
  co_return;
}

// After the first star, or at the next homecoming if the player has left before its gifts landed.
Routine CheckJournalGuide() {
  if (!Guides().IsFinished(Step::ReputationUnlock)) co_await OfferGuideAtHome(Step::ReputationUnlock);
}

Routine CheckGalleryGuide() {
  if (UnlockManager::IsOpen(UnlockManager::MergeUnlockType::GalleryUnlockLevel) &&
      !Guides().IsFinished(Step::MergeGallery))
    co_await OfferGuideAtHome(Step::MergeGallery);
}

Routine CheckLevelUp() {
  if (HotelExperenceModel::Instance().IsCanLevelUp()) Guides().DoCheckMergeLevelUpGuide(true);
  co_return;
}

Routine CheckMapFinishGuide() {
  if (!std::exchange(HotelMapModel::Instance().MarkPassAllNomalLevel, false)) co_return;
  for (const Step step : {Step::PassMap1, Step::PassMap2, Step::PassMap3}) {
    if (!Guides().IsFinished(step)) Guides().CheckGuide(step, ClientMgr::Instance().CurMapId(), false);
  }
}

Routine CheckOtherWorldGuide() {
  EventDispatcher::Instance().DispatchEventImmediately(Events::CheckModelBeforeGuideCheck);
  co_return;
}

}  // namespace

Routine OfferGuideAtHome(HotelWorldGuideStepEnum step) {
  Guides().CheckGuide(step, HotelConst::MinLevelId, false);
  co_await Frames{2};  // by then it is decided
  co_await WorldCheckModel::ShownIf(Guides().CurrentStep() == step);
}

FILL_HOOK(GuideHooks::OfferFirstPlace, OfferFirstPlace);
REGISTER(HomeCheckPause, [] { return Guides().IsRunning(); });
REGISTER(HomeCheck, "WorldCheckModel.CheckDoMergeClickNodeGuide", CheckDoMergeClickNodeGuide);
REGISTER(HomeCheck, "WorldCheckModel.CheckJournalGuide", CheckJournalGuide);
REGISTER(HomeCheck, "WorldCheckModel.CheckGalleryGuide", CheckGalleryGuide);
REGISTER(HomeCheck, "WorldCheckModel.CheckLevelUp", CheckLevelUp);
REGISTER(HomeCheck, "WorldCheckModel.CheckMapFinishGuide", CheckMapFinishGuide);
REGISTER(HomeCheck, "WorldCheckModel.CheckOtherWorldGuide", CheckOtherWorldGuide);

}  // namespace larkmoor
