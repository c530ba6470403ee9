/*
 * Keeps one slot machine busy. When it has no guest, Tick takes one from the level's line and
 * walks it over; on arrival the guest calls for service, and finished work sets it playing. From
 * then on Tick hands the guest its playing time, until OnGuestExit frees the machine.
 */
#include "game/hotel/facilities/SlotComponent.h"

#include "game/hotel/actors/Guest.h"
#include "game/hotel/actors/SkeletonController.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/scene/NumberedName.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {

bool SlotComponent::IsIncluded() const {
  // With a ToolCount of 2, "Slot_2" is in and "Slot_3" is not. A name without a number is in at
  // any count.
  const auto name = NumberedName::Of(Object().Name());
  return !name || name->number <= Data().upgradeCfg->ToolCount;
}

void SlotComponent::Reset() {
  HotelBaseComponent::Reset();
  OnGuestExit();
}

void SlotComponent::OnGuestExit() {
  guest_ = nullptr;
  SetSlotStatus(eSlotStatus::Free);
}

void SlotComponent::SetSlotStatus(eSlotStatus status) {
  status_ = status;
  if (const auto reels = SkeletonController::Of(Art().FindObject("Slot")))
    reels->PlayLoop(status == eSlotStatus::Playing ? "work" : "idle");
}

bool SlotComponent::IsCalled() const { return guest_ && guest_->Status == GuestServiceState::CallSlotService; }

eCanWorkReason SlotComponent::CheckCanWork(Employee* worker) {
  return IsCalled() ? CheckMaterial(worker) : eCanWorkReason::NoWork;
}

void SlotComponent::WorkDone() {
  // The guest may have stopped calling while the work went on.
  if (!IsCalled()) return;
  guest_->DoService();
  SetSlotStatus(eSlotStatus::Playing);
  AudioManager::Instance().PlaySound("sfx_Level_Slot");
}

void SlotComponent::Tick(float dt) {
  HotelBaseComponent::Tick(dt);
  if (!IsUnlock()) return;
  if (status_ == eSlotStatus::Playing && guest_) guest_->PlaySlot(dt);
  // The guest is kept from the moment it leaves the line, so the machine takes no second one while
  // the first is walking. With nobody in line, it asks again next tick.
  if (guest_ || !(guest_ = LevelCollection().GetSlotGuest())) return;
  SetSlotStatus(eSlotStatus::Waiting);
  guest_->MoveTo(*this, {this, [this] { guest_->CallSlotService(this); }});
}

}  // namespace larkmoor
