/*
 * Serves taxi guests in the order of their arrival. The first in waiting_ has a cab sent; when
 * that cab has finished its stop, it reports to OnGuestExitTaxiStopPoint, which strikes the guest
 * off and sends a cab for the next. So one cab may still be driving out while another drives in,
 * and cabs_ holds them for pausing and clearing. The cab itself calls the guest's Exit at the end
 * of the way and then destroys its own object.
 */
#include "game/hotel/actors/HotelTaxi.h"

#include <algorithm>

#include "engine/assets/Template.h"
#include "game/core/Format.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelQueuePointManager.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/scene/HotelMapBaseController.h"

namespace larkmoor {
namespace {

struct Ride {
  float in, stop, out;  // seconds
  Ease braking, starting;
  bool open;  // its passenger is seen
};
constexpr Ride ByMotor{4, 0.2f, 4, Ease::OutCubic, Ease::InCubic, false};
constexpr Ride ByRickshaw{4, 1, 7, Ease::Linear, Ease::Linear, true};

}  // namespace

// Comes once, for one guest.
class HotelTaxi::Cab : public Vehicle {
 public:
  Ref<HotelTaxi> rank;
  Ref<Guest> guest;

 private:
  Routine Tour() override {
    const Ride ride = ClientMgr::Instance().CurActivityMapType() == ActivityMapType::Sakura ? ByRickshaw : ByMotor;
    PlaceAt(eScenePointType::TaxiEnter);
    Play("run", true);
    co_await Drive(eScenePointType::TaxiMidPoint, ride.in, ride.braking);

    Play("down");
    if (guest) Board(ride);
    // Half the stop for each movement: 0.1 seconds by motor, 0.5 by rickshaw.
    co_await Wait(ride.stop / 2);
    Play("up");
    co_await Wait(ride.stop / 2);
    if (guest) HotelQueuePointManager::Instance().RemoveGuestFromQueue(MapPointQueueType::GuestWaitTaxiQueue, guest);
    // This must come even if the guest has vanished, or nobody behind them would get a cab.
    rank->OnGuestExitTaxiStopPoint(guest);

    Play("run", true);
    co_await Drive(eScenePointType::TaxiExit, ride.out, ride.starting);
    if (guest) guest->Exit();
    Object().Destroy();
  }

  void Board(const Ride& ride) {
    guest->Status = GuestServiceState::TakeTaxi;
    const auto seat = ride.open ? Find("Root/Character") : nullptr;
    if (!seat) return guest->Hide();
    // Passengers look the way they will drive: to the right if the exit lies right of the cab.
    guest->Turn(Character::MapBaseController().GetKeyPointPos(eScenePointType::TaxiExit).x >
                Object().LocalPosition().x);
    TakeAboard(*guest, seat);
    guest->Object().SetLocalPosition({});
    guest->ChangeAnimation("japan_sit");
  }
};

void HotelTaxi::OnGuestArrivedTaxiStopPoint(Guest& guest) {
  const auto rank = ClientMgr::Instance().hotelTaxi;
  if (!rank) {
    Log::Warning("a guest has called a taxi to a hotel that has none, and walks");
    return guest.Exit();
  }
  auto& waiting = rank->waiting_;
  // Asking twice gives neither a second place nor a second cab.
  if (std::find(waiting.begin(), waiting.end(), &guest) != waiting.end()) return;
  waiting.push_back(&guest);
  if (waiting.size() == 1) rank->ToServiceGuest(guest);
}

void HotelTaxi::OnGuestExitTaxiStopPoint(const Ref<Guest>& guest) {
  std::erase_if(waiting_, [&](const Ref<Guest>& other) { return !other || other == guest; });
  if (!waiting_.empty()) ToServiceGuest(*waiting_.front());
}

void HotelTaxi::ToServiceGuest(Guest& guest) {
  const auto object = Copy(*Find("Taxi"), &Object());
  object->SetName(Format("Taxi_{0}", guest.ID));
  const auto cab = object->Add<Cab>();
  cab->rank = this;
  cab->guest = &guest;
  cab->SetPause(paused_);
  // Tour uses rank and guest, so the copy is switched on only after both are set.
  object->SetActive(true);
  // Cabs that have driven off have destroyed themselves and left null entries.
  std::erase(cabs_, nullptr);
  cabs_.push_back(cab);
}

void HotelTaxi::ClearWaitTaxiGuestList() {
  const auto rank = ClientMgr::Instance().hotelTaxi;
  if (!rank) return;
  rank->waiting_.clear();
  for (const auto& cab : std::exchange(rank->cabs_, {})) {
    if (cab) cab->Object().Destroy();
  }
}

void HotelTaxi::SetPause(bool paused) {
  // Kept for cabs that are sent during the pause.
  paused_ = paused;
  for (const auto& cab : cabs_) {
    if (cab) cab->SetPause(paused);
  }
}

}  // namespace larkmoor
