/*
 * Hands an order to the guest in a room's pool, with no work time of its own. Room and pool are
 * linked both ways once all components exist; Reset clears the guest but keeps that link.
 */
#include "game/hotel/facilities/HotSpringComponent.h"

#include "game/hotel/actors/Guest.h"
#include "game/hotel/facilities/RoomComponent.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {

void HotSpringComponent::OnMapComponentsInited() {
  TheRoom = Scene().GetComponentByAreaID(Data().areaCfg->DependOnArea).As<RoomComponent>();
  if (TheRoom) TheRoom->TheHotSpring = this;
}

void HotSpringComponent::Reset() {
  HotelBaseComponent::Reset();
  TheGuest = nullptr;
  Status = eHotSpringStatus::Free;
}

eCanWorkReason HotSpringComponent::CheckCanWork(Employee* worker) {
  const bool called = TheGuest && TheGuest->Status == GuestServiceState::CallService && worker;
  return called ? CheckCarries(worker, TheGuest->NeedServiceItem) : eCanWorkReason::NoWork;
}

void HotSpringComponent::WorkStart(Employee* worker) {
  // CheckCanWork has just refused a missing worker or guest, so both can be dereferenced.
  HandOver(*worker, *TheGuest);
  Status = eHotSpringStatus::Used;
}

}  // namespace larkmoor
