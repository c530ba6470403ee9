/*
 * Serves guests who queue at a facility, the first caller first, and moves the gate if the service
 * is parking. TryAddGuest and RemoveGuest keep the queue; CallingGuest picks from it whom the work
 * is for. The gate stays open while anyone is queued and for a short time after, which Tick counts
 * down.
 */
#include "game/hotel/facilities/HotelGuestComponent.h"

#include "engine/animation/Animator.h"
#include "game/hotel/actors/Employee.h"
#include "game/hotel/actors/Guest.h"

namespace larkmoor {
namespace {

constexpr float GateLinger = 1.2f;  // seconds, behind the last guest
constexpr float PhotoSpeed = 3;

bool IsNeedServiceStatus(const Guest& guest) {
  return guest.Status == GuestServiceState::CallFeatureService || guest.Status == GuestServiceState::CallParkingService;
}

}  // namespace

void HotelGuestComponent::Reset() {
  HotelBaseComponent::Reset();
  guests_.clear();
  gateRemainTime_ = 0;
  SetGate(false);
}

bool HotelGuestComponent::TryAddGuest(Guest& guest) {
  if (!IsNeedServiceStatus(guest)) return false;
  // A guest who is added again moves to the end instead of standing there twice.
  std::erase(guests_, &guest);
  guests_.push_back(&guest);
  // No extra time is needed, as the queue itself holds the gate open.
  OpenCarGate(0);
  return true;
}

bool HotelGuestComponent::RemoveGuest(Guest& guest) {
  if (!std::erase(guests_, &guest)) return false;
  // The greater one wins, so a longer time asked for through OpenCarGate isn't cut short.
  gateRemainTime_ = std::max(gateRemainTime_, GateLinger);
  return true;
}

Ref<Guest> HotelGuestComponent::CallingGuest() const {
  for (const auto& guest : guests_) {
    if (guest && IsNeedServiceStatus(*guest)) return guest;
  }
  return {};
}

eCanWorkReason HotelGuestComponent::CheckCanWork(Employee* worker) {
  if (guests_.empty()) return eCanWorkReason::NoGuest;
  return CallingGuest() ? CheckMaterial(worker) : eCanWorkReason::NoWork;
}

void HotelGuestComponent::WorkStart(Employee* worker) {
  CostMaterial(worker);
  // CheckCanWork has found a caller just before, so this one exists.
  if (ServiceType() == SpecialServiceType::Photograph) CallingGuest()->ChangeAnimation("photo_pose");
}

void HotelGuestComponent::PlayEmployeeWork(Employee& worker) {
  worker.Turn(CallingGuest()->Object().LocalPosition().x > worker.Object().LocalPosition().x);
  if (ServiceType() != SpecialServiceType::Photograph) return HotelBaseComponent::PlayEmployeeWork(worker);
  worker.ChangeAnimation("photo", true, {}, 0, PhotoSpeed);
}

// The guest may have given up meanwhile.
void HotelGuestComponent::WorkDone() {
  if (const auto guest = CallingGuest()) guest->DoService();
}

// --- The gate of the car park

void HotelGuestComponent::OpenCarGate(float delayCloseTime) {
  gateRemainTime_ = std::max(gateRemainTime_, delayCloseTime);
  SetGate(true);
}

void HotelGuestComponent::Tick(float dt) {
  HotelBaseComponent::Tick(dt);
  // Runs on below zero without harm: from -5, the next maximum with 1.2 gives 1.2 again.
  gateRemainTime_ -= dt;
  if (gateRemainTime_ <= 0 && guests_.empty()) SetGate(false);
}

void HotelGuestComponent::SetGate(bool open) {
  // The state is stored first, even for services without a gate, and the clip plays only when it
  // changes.
  if (std::exchange(gateOpen_, open) == open || ServiceType() != SpecialServiceType::Parking) return;
  const auto gate = Art().FindObject("Tools_2");
  if (const auto animator = gate ? gate->Get<Animator>() : nullptr) animator->Play(open ? "go" : "stop");
}

}  // namespace larkmoor
