#include "game/hotel/facilities/AttractionComponent.h"

#include "game/hotel/actors/Guest.h"

namespace larkmoor {

void AttractionComponent::Reset() {
  HotelBaseComponent::Reset();
  guests_.clear();
  if (std::exchange(running_, false)) ShowRunning();
}

bool AttractionComponent::TryAddGuest(Guest& guest) {
  if (guest.Status != comingFor_) return false;
  RemoveGuest(guest);
  guests_.push_back(&guest);
  return true;
}

bool AttractionComponent::RemoveGuest(Guest& guest) { return std::erase(guests_, &guest); }

eCanWorkReason AttractionComponent::CheckCanWork(Employee* worker) {
  return running_ || IsWorking() ? eCanWorkReason::NoWork : CheckMaterial(worker);
}

void AttractionComponent::WorkDone() {
  running_ = true;
  remaining_ = TimeLast();
  ShowRunning();
}

void AttractionComponent::Tick(float dt) {
  HotelBaseComponent::Tick(dt);
  std::erase(guests_, nullptr);
  if (!running_) return;
  if (remaining_ <= 0) {
    running_ = false;
    return ShowRunning();
  }
  remaining_ -= dt;
  for (const auto& guest : std::vector(guests_)) {
    if (guest && guest->Status == comingFor_) GiveGuestService(*guest, dt);
  }
}

}  // namespace larkmoor
