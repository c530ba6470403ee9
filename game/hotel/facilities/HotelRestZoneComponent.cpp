/*
 * Hands the seat's guest what it orders as soon as work starts, for the work takes no time here.
 */
#include "game/hotel/facilities/HotelRestZoneComponent.h"

#include "game/hotel/actors/Guest.h"

namespace larkmoor {

void HotelRestZoneComponent::Reset() {
  HotelBaseComponent::Reset();
  guest_ = nullptr;
}

eCanWorkReason HotelRestZoneComponent::CheckCanWork(Employee* worker) {
  if (!guest_) return eCanWorkReason::NoGuest;
  // A null worker is turned away here, before CheckCarries needs one.
  if (guest_->Status != GuestServiceState::CallRestZoneService || !worker) return eCanWorkReason::NoWork;
  return guest_->IsMoveing() ? eCanWorkReason::GuestIsMoveing : CheckCarries(worker, guest_->NeedServiceItem);
}

void HotelRestZoneComponent::WorkStart(Employee* worker) { HandOver(*worker, *guest_); }

}  // namespace larkmoor
