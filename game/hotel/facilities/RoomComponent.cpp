/*
 * Takes a room through its round: free, used by a guest, dirty, and free again after cleaning.
 * SetStatus is the one place where the status changes, and it redraws the door, the trash and the
 * marks to match. While a guest is selected in the scene, a tap on a free room sends that guest
 * in. Work is either bringing an order or cleaning, and cleaning_ remembers which from WorkStart
 * on.
 */
#include "game/hotel/facilities/RoomComponent.h"

#include "game/hotel/actors/Employee.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/lessons/HotelGuideGameEvent.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

constexpr std::string_view Bubbles = "Doorframe/vfx_GameIn_bubble/bubble", Stars = "Doorframe/vfx_GameIn_bubble/star";
constexpr float SparkleSeconds = 3;
constexpr float MagicSeconds = 2.5f;  // that the booster's own effect takes

}  // namespace

void RoomComponent::Reset() {
  HotelBaseComponent::Reset();
  SomeOne = nullptr;
  SetStatus(eRoomStatus::Free);
}

void RoomComponent::SetStatus(eRoomStatus status) {
  status_ = status;
  // A sparkle still waiting from the last cleaning would otherwise show its stars over the new
  // status.
  sparkle_.Kill();
  Art().SetShown("DoorClosed", status == eRoomStatus::Used);
  Art().SetShown("RoomTrash", status == eRoomStatus::Dirty);
  Art().SetShown(Bubbles, false);
  Art().SetShown(Stars, false);
  HideCanUse();
  // The marks depend on the status, so they are drawn afresh if a guest is still choosing.
  if (Scene().SelectGuest) ShowCanUse();
}

void RoomComponent::GuestIn(Guest& guest, bool isSetIn) {
  // The room is taken at once, even if the guest has yet to walk there, so nobody else can be sent
  // to it.
  SomeOne = &guest;
  SetStatus(eRoomStatus::Used);
  isSetIn ? guest.SetInRoom(this) : guest.GoToRoom(this);
}

void RoomComponent::LeaveRoom() {
  SomeOne = nullptr;
  SetStatus(eRoomStatus::Dirty);
}

void RoomComponent::ShowCanUse() {
  if (const auto yes = Art().FindObject("RoomYes"); yes && yes->ActiveSelf()) PlayHint();  // the player asks again
  Art().SetShown("RoomYes", IsFree());
  Art().SetShown("RoomYes/Arrow", IsWished());
  // A locked room shows neither mark, since IsFree also asks for it to be unlocked.
  Art().SetShown("RoomNo", IsUnlock() && !IsFree());
}

// Where the guest's key matters, only its own rooms are pointed at.
bool RoomComponent::IsWished() const {
  const Ref<Guest> guest = Scene().SelectGuest;
  return !guest || !LevelCollection().IsEnableMatchRoom || guest->TimelineInfo->RoomType == ToolId();
}

void RoomComponent::HideCanUse() {
  Art().SetShown("RoomYes", false);
  Art().SetShown("RoomNo", false);
}

bool RoomComponent::OnBtnClick() {
  if (!HotelBaseComponent::OnBtnClick()) return false;
  if (IsFree() && Scene().SelectGuest) {
    // The selection must be cleared before GuestIn, whose SetStatus would otherwise bring the
    // marks back on this room.
    const auto guest = std::exchange(Scene().SelectGuest, nullptr);
    Scene().HideRoomCanUse();
    GuestIn(*guest, false);
    SendGuideEvent(HotelGGEventTypeEnum::ChooseRoom, AreaId());
  }
  return true;
}

eCanWorkReason RoomComponent::CheckCanWork(Employee* worker) {
  if (status_ == eRoomStatus::Help && SomeOne && SomeOne->Status == GuestServiceState::CallService)
    return CheckCarries(worker, SomeOne->NeedServiceItem);
  // With no item listed, an empty one is passed on to the check.
  if (status_ == eRoomStatus::Dirty) return CheckCarries(worker, ItemNeed().empty() ? HotelItemData{} : ItemNeed()[0]);
  return eCanWorkReason::NoWork;
}

// Better things clean faster.
float RoomComponent::TimeCost() const {
  // Bringing an order takes no time; only cleaning with a known item does.
  return status_ == eRoomStatus::Dirty && CurNeedItem ? CurNeedItem.upgradeCfg->TimeClean : 0;
}

void RoomComponent::WorkStart(Employee* worker) {
  // Noted at the start, because the status may change before ShowWorking and WorkDone ask which
  // work this was.
  cleaning_ = status_ == eRoomStatus::Dirty;
  cleaning_ ? CostMaterial(worker) : HandOver(*worker, *SomeOne);
}

void RoomComponent::ShowWorking(bool working) {
  if (cleaning_) Art().SetShown(Bubbles, working);
}

void RoomComponent::WorkDone() {
  if (!cleaning_) return;
  LevelCollection().AddFinishWorkCnt("room_clean");
  CleanOver(0);
}

// Cleaning under way is finished by the base class. Otherwise the room is cleaned without a
// worker, and its stars wait for the booster's effect.
void RoomComponent::FinishNow() { IsWorking() ? HotelBaseComponent::FinishNow() : CleanOver(MagicSeconds); }

void RoomComponent::CleanOver(float sparkleDelay) {
  // This comes first because SetStatus kills the sparkle and hides the stars. After a booster the
  // stars show from 2.5 to 5.5 seconds, after ordinary work from 0 to 3.
  SetStatus(eRoomStatus::Free);
  const Callback<> begin(this, [this] {
    Art().SetShown(Stars, true);
    AudioManager::Instance().PlaySound("sfx_Level_Clean");
  });
  const Callback<> end(this, [this] { Art().SetShown(Stars, false); });
  sparkle_ = Sequence().Wait(sparkleDelay).Append(begin).Wait(SparkleSeconds).Append(end);
}

}  // namespace larkmoor
