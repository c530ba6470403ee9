/*
 * Seats two guests and serves whichever of them is calling. All decisions go through
 * CurServiceGuest, and the kind of tool that guest needs settles who must come and what happens:
 * an item is carried here, a photograph is taken here, and music is left to the musician's own
 * facility, which calls OnCalledMusician. Work remembers its guest from WorkStart to WorkDone.
 * OnDoneService then shows the couple's joy and sets the badge for the other one.
 */
#include "game/hotel/facilities/LoverComponent.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "game/config/ConfigSprite.h"
#include "game/hotel/actors/Employee.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/actors/SkeletonController.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {
namespace {

constexpr eScenePointType Seats[] = {eScenePointType::LoverPoint1, eScenePointType::LoverPoint2};
constexpr float HeartSeconds = 3;
constexpr float PhotoSpeed = 3;

}  // namespace

void LoverComponent::Reset() {
  HotelBaseComponent::Reset();
  lovers_.clear();
  beingServed_ = nullptr;
  hearts_.Kill();
  SceneObject::Destroy(Find("LoveEffect"));
  Art().SetShown("Item", false);
}

void LoverComponent::SetGuest(Guest& guest) {
  if (lovers_.size() == std::size(Seats)) return Log::Warning("a third guest has come to the table for two");
  // The count before the guest is added picks the seat: 0 gives LoverPoint1, 1 gives LoverPoint2.
  // Guests stay in the list until Reset, so a seat is not given twice.
  const eScenePointType seat = Seats[lovers_.size()];
  lovers_.push_back(&guest);
  const auto sitDown = [this, &guest] {
    guest.Status = GuestServiceState::InLoverZone;
    guest.Turn(guest.Object().LocalPosition().x < Scene().GetPointPosById(PointNodeID()).x);
    guest.ChangeAnimation(guest.SpecialTimeline->GuestAction);
  };
  guest.MoveTo(seat, {this, sitDown}, true);
}

// --- What they want

Ref<Guest> LoverComponent::CurServiceGuest() const {
  // The lower seat goes first when both are calling, so the answer may change from one moment to
  // the next.
  for (const auto& lover : lovers_) {
    if (lover && lover->Status == GuestServiceState::CallLoverZoneService) return lover;
  }
  return {};
}

SpecialServiceType LoverComponent::Wanted() const {
  const auto guest = CurServiceGuest();
  return guest ? guest->NeedServiceTool.ServiceType() : SpecialServiceType::None;
}

EmployeeType LoverComponent::WorkerType() const {
  return IsNeedPhotographNow() ? EmployeeType::RECEPTIONIST : EmployeeType::WAITER;
}

// The badge has the colour of whoever will come.
void LoverComponent::OnGuestCallService() {
  Markers.SetStepImage(
      ConfigSprite(IsNeedPhotographNow() ? "hotel/icon_check_01_yellow" : "hotel/icon_check_01_green"));
}

// --- Serving them

eCanWorkReason LoverComponent::CheckCanWork(Employee* worker) {
  if (lovers_.empty()) return eCanWorkReason::NoGuest;
  const auto guest = CurServiceGuest();
  if (!guest || !worker || worker->EType != WorkerType()) return eCanWorkReason::NoWork;
  // Kept for TimeCost, which reads the photograph's duration from it.
  CurNeedTool = guest->NeedServiceTool;
  if (!CurNeedTool) return CheckCarries(worker, guest->NeedServiceItem);
  // Music can't be served at the table, so even the waiter only learns that the musician must be
  // invited.
  if (IsNeedMusicianNow()) return eCanWorkReason::InviteMusician;
  return IsNeedPhotographNow() ? eCanWorkReason::OK : eCanWorkReason::NoWork;
}

float LoverComponent::TimeCost() const {
  return IsNeedPhotographNow() ? CurNeedTool.GetTimeCost() : HotelBaseComponent::TimeCost();
}

void LoverComponent::WorkStart(Employee* worker) {
  // The guest is fixed now, because CurServiceGuest could name another by the end. If the second
  // seat is being served and the first begins to call, WorkDone must still serve the second.
  beingServed_ = CurServiceGuest();
  worker->UseItem(CurNeedItem.Id());
}

void LoverComponent::PlayEmployeeWork(Employee& worker) {
  if (!IsNeedPhotographNow()) return HotelBaseComponent::PlayEmployeeWork(worker);
  worker.ChangeAnimation("photo", true, {}, 0, PhotoSpeed);
}

void LoverComponent::WorkDone() {
  // Emptied before the call, so that one start of work serves a guest once at most.
  if (const auto guest = std::exchange(beingServed_, nullptr)) guest->DoService();
}

void LoverComponent::OnCalledMusician() {
  // The test also proves that there is a calling guest, so the result of CurServiceGuest is not
  // null here.
  if (IsNeedMusicianNow()) CurServiceGuest()->DoService();
}

void LoverComponent::SetItemOnTable(SpritePtr sprite) {
  const auto item = Art().FindObject("Item");
  if (!item) return;
  item->Get<Image>()->sprite = std::move(sprite);
  item->SetActive(true);
}

void LoverComponent::OnDoneService(Guest& guest) {
  for (const auto& lover : lovers_) {
    if (!lover || lover->IsMoveing()) continue;
    lover->PlayAnimation("sit_happy", false, [lover] { lover->PlayAnimation(lover->SpecialTimeline->GuestAction); });
  }
  // The guest counts as InLoverZone again only after the happy animation has played out. Without a
  // skeleton the length is 0.
  const float joy = guest.skeletonController ? guest.skeletonController->Length("sit_happy") : 0;
  guest.DelayedCall(joy, [&guest] { guest.Status = GuestServiceState::InLoverZone; });
  OnGuestCallService();  // the other one may be waiting

  ShowHearts(true);
  // An earlier timer must not hide the new hearts. With services at seconds 0 and 2, the old one
  // would hide them at 3, after a single second; now they last until 5.
  hearts_.Kill();
  hearts_ = Delayed(HeartSeconds, {this, [this] { ShowHearts(false); }});
}

void LoverComponent::ShowHearts(bool shown) {
  for (const auto& lover : lovers_) {
    if (lover) lover->SetLoverEffect(shown);
  }
  auto hearts = Find("LoveEffect");
  // Built on first use and named, so that later calls find the same effect and Reset can destroy
  // it.
  if (!hearts && (hearts = Build("HotelEffects/vfx_GameIn_heart_0", &Object()))) hearts->SetName("LoveEffect");
  if (const auto animator = hearts ? hearts->Get<Animator>() : nullptr)
    animator->Play(shown ? "vfx_GameIn_heart_0_appear" : "vfx_GameIn_heart_0_disappear");
}

}  // namespace larkmoor
