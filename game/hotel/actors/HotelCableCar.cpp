/*
 * Runs a round without end: in, a stop, out, and in again from the entry point. Guests who already
 * wait are seated when the stop begins, and canGetOnNow_ tells callers until when SetGuest may
 * still add one. Whoever rides is sent off with Exit at the far end.
 */
#include "game/hotel/actors/HotelCableCar.h"

#include "game/hotel/actors/Guest.h"
#include "game/hotel/level/HotelQueuePointManager.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {
namespace {

constexpr float MoveSeconds = 5, StopSeconds = 3;

}  // namespace

Routine HotelCableCar::Tour() {
  for (;;) {
    canGetOnNow_ = false;
    PlaceAt(eScenePointType::CableEnter);
    co_await Drive(eScenePointType::CableStop, MoveSeconds, Ease::OutCubic);
    canGetOnNow_ = true;
    AllWaitGuestsGetOn();
    co_await Wait(StopSeconds);
    canGetOnNow_ = false;
    co_await Drive(eScenePointType::CableExit, MoveSeconds, Ease::InCubic);
    // The list is emptied first, so the next round starts without riders; guests who have vanished
    // meanwhile are skipped.
    for (const auto& rider : std::exchange(riders_, {})) {
      if (rider) rider->Exit();
    }
  }
}

void HotelCableCar::AllWaitGuestsGetOn() {
  for (const auto& guest : Character::MapBaseController().AllGuestsInMap()) {
    if (guest->Status == GuestServiceState::WaitCableCar) SetGuest(*guest);
  }
}

void HotelCableCar::SetGuest(Guest& guest) {
  HotelQueuePointManager::Instance().RemoveGuestFromQueue(MapPointQueueType::GuestExitQueue, &guest);
  guest.StopAllAsynAction();
  guest.Status = GuestServiceState::TakeCableCar;
  TakeAboard(guest, FindASeat());
  guest.Object().SetLocalPosition({});
  guest.Turn(GameRandom().Chance(0.5f));
  riders_.push_back(&guest);
}

// When all are taken, they move together.
Ref<SceneObject> HotelCableCar::FindASeat() const {
  const auto row = Find("Seats");
  // A car without seats takes its riders itself.
  if (!row || row->ChildCount() == 0) return &Object();
  auto seats = row->Children();
  // A seated guest hangs below the seat as its child, which marks it as taken.
  std::erase_if(seats, [](const auto& seat) { return seat->ChildCount() > 0; });
  if (seats.empty()) seats = row->Children();
  return seats[size_t(GameRandom().Int(0, int64_t(seats.size())))];
}

}  // namespace larkmoor
