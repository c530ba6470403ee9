/*
 * Carries out one step: its two actions as it begins, then the watch for its end by event, touch
 * or time. The manager calls OnStepBegan once, feeds in ticks, events and touches, and moves on as
 * soon as IsFinished says so. Finishing is a flag that is only read here, so nothing in this class
 * starts the next step.
 */
#include "game/hotel/lessons/RavadIvodGuideStepExecutor.h"

#include "game/core/Format.h"
#include "game/core/TextParse.h"
#include "game/flow/guides/HotelGuideMask.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/lessons/LessonTarget.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/windows/RavadIvodUIController.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

using Finish = HotelGGEventTypeEnum;

// Stands for a parameter that can't be read as a number. 0 wouldn't do, for it means the left
// hand.
constexpr int NoNumber = -1;

void FillHands(Waiter& waiter, const HotelItemData& item) {
  if (!item) return;
  // Both hands are emptied first, so that the two items taken next find room whatever the waiter
  // was carrying.
  waiter.ThrowItem(HandType::LeftHand);
  waiter.ThrowItem(HandType::RithtHand);
  waiter.TakeItem(item);
  waiter.TakeItem(item);
}

}  // namespace

void RavadIvodGuideStepExecutor::OnStepBegan() {
  // Set anew for each step, so a step without FreeClick locks the facilities even if the one
  // before had freed them.
  level_.SceneCtr->SetAllowClickDesk(StepInfo.FreeClick);
  if (!StepInfo.Voice.empty()) AudioManager::Instance().PlaySound(StepInfo.Voice);
  Act(StepInfo.ActionType1, StepInfo.ActionParm1);
  Act(StepInfo.ActionType2, StepInfo.ActionParm2);
  // Asked after the actions, so a step that is passed over has still done its work on the level.
  if (StepInfo.CanEnd()) return;
  Log::Error(Format("nothing can end step {0} of lesson {1}: it is passed over", StepInfo.StepId, StepInfo.GroupId));
  isStepFinished_ = true;
}

void RavadIvodGuideStepExecutor::Act(HotelGGStepActionTypeEnum action, const std::string& parameter) {
  using enum HotelGGStepActionTypeEnum;
  const ClientMgr& hotel = ClientMgr::Instance();
  const int number = CommonUtils::Parse(parameter, NoNumber);
  switch (action) {
    case None:
      return;
    case PauseGame:
    case ResumeGame:
      return guides_.PauseLevel(action == PauseGame);
    case WaitForSeconds:
      // Read again as a float, so that parts of a second count. Text that can't be read gives 0,
      // and such a wait is over the next time the manager counts time down.
      return guides_.WaitForSeconds(CommonUtils::Parse<float>(parameter, 0));
    case PauseTime:
      return level_.PauseTime();
    case ResumeTime:
      return level_.ResumeTime();
    case PickTwoItems:
      if (number > 0) FillHands(*hotel.Waiter, HotelItemData::Of(number));
      return;
    case RoomDirty:
      return level_.SceneCtr->AllRoomDirty();
    case CallRoomService:
      return level_.SceneCtr->TriggerGuestCallService(number);
    case FreeItem:
      if (number > 0) (void)HotelItemModel::Instance().AddItem(number, 1, BiEventBellcrest::ItemChangeReason::Fte);
      return;
    case GuestLeaveRoom:
      if (number == NoNumber) return Log::Error("a lesson names no guest by \"" + parameter + "\"");
      return level_.SceneCtr->TriggerGuestLeaveRoom(number);
    case ShowRepeatLike:
      return level_.ShowRepeatLike();
    case HideRepeatLike:
      return level_.HideRepeatLike();
    case DropItem:
      if (number == NoNumber || !hotel.RavadIvodUIController)
        return Log::Error("a lesson finds no hand \"" + parameter + "\"");
      // The same call as a tap on the hand's button makes, so dropping by lesson and dropping by
      // the player take one path.
      return hotel.RavadIvodUIController->OnClickHandBtn(number ? HandType::RithtHand : HandType::LeftHand);
  }
}

void RavadIvodGuideStepExecutor::OnGameEvent(HotelGGEventTypeEnum type, int paramId) {
  // Only ever adds: an event that doesn't suit can't take back an end already reached.
  isStepFinished_ |= StepInfo.EndsWith(type, paramId);
}

// A touch that comes too soon, or after the one that counted, is no tap either: it would be made twice.
void RavadIvodGuideStepExecutor::OnTouchMaskEvent(HotelGGTouchMaskEnum touch) {
  if (isStepFinished_ || !IfPassDuration()) return;
  const bool within = touch == HotelGGTouchMaskEnum::Within;
  // With TouchHole a touch beside the hole does nothing at all. With WorkDone and a hand, a touch
  // in the hole makes the tap, but the step goes on until the event comes.
  isStepFinished_ = StepInfo.FinishType == Finish::TouchAny || (StepInfo.FinishType == Finish::TouchHole && within);
  if (within && StepInfo.HasArrow) {
    // The target is looked up at the touch, so the tap meets what is there now.
    LessonTarget::Of(StepInfo, level_).tap();
  } else if (isStepFinished_) {
    AudioManager::Instance().PlaySound("sfx_ui_Common_ClickButton");
  }
}

bool RavadIvodGuideStepExecutor::IfPassDuration() const {
  const bool byTouch = StepInfo.FinishType == Finish::TouchAny || StepInfo.FinishType == Finish::TouchHole;
  // The shortest time binds only steps that end by touch: with FixedDuration 1, a touch at 0.4
  // seconds is ignored and one at 1.0 counts. Steps with other endings let touches through at
  // once.
  return !byTouch || age_ >= StepInfo.FixedDuration;
}

// Immediately is true from the start, yet the actions still happen, for the manager runs
// OnStepBegan before it asks. DelayEndTime works beside any other ending: with 5, the step is over
// after five seconds even if its event never came.
bool RavadIvodGuideStepExecutor::IsFinished() const {
  return isStepFinished_ || StepInfo.FinishType == Finish::Immediately ||
         (StepInfo.DelayEndTime > 0 && age_ >= StepInfo.DelayEndTime);
}

}  // namespace larkmoor
