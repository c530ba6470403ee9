#pragma once
#include <doctest/doctest.h>

#include "engine/ui/Text.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "tests/game/hotel/InTheHotel.h"

namespace larkmoor {

// A level that can't be lost, played tap by tap.
struct AtWork : InTheHotel {
  AtWork() = default;  // still at home
  explicit AtWork(int levelId) { BeginSafely(levelId); }
  void BeginSafely(int levelId) {
    Begin(levelId);
    Level().FaildConditions.clear();
    Level().LastTime = 1000;
  }

  template <class Kind = HotelBaseComponent>
  Kind& The(std::string_view name) const {
    return *Scene().GetComponentByName(name).As<Kind>();
  }
  void Touch(std::string_view name) {
    REQUIRE(Scene().Taps.Touch(The(name)));
    Run(0.05f);
  }
  void Finish() {
    RunUntil([this] { return hotel.Waiter->WorkContainer.IsIdle() && hotel.Receptionist->WorkContainer.IsIdle(); });
  }
  void Do(std::string_view name) {
    Touch(name);
    Finish();
  }
  std::string Badge(std::string_view name) const {
    const auto number = The(name).UILayer->Find<Text>("MoveCheck/Number");
    return number->Active() ? number->GetText() : "";
  }

  Ref<Guest> GuestWho(GuestServiceState state) const {
    for (const auto& guest : Scene().AllGuestsInMap()) {
      if (guest->Status == state) return guest;
    }
    return {};
  }
  // Plays well until somebody is in that state, and then lets the staff drop everything.
  Ref<Guest> ServeUntil(GuestServiceState state) {
    RoutineHandle player = app.world.Start(AttentivePlayer::Serve(1e6f));
    RunUntil([&] { return GuestWho(state) || !player.Running(); });
    player.Stop();
    Run(0.05f);
    hotel.Waiter->ReSetGameInfo(false);
    hotel.Receptionist->ReSetGameInfo(false);
    REQUIRE(GuestWho(state));
    return GuestWho(state);
  }
};

}  // namespace larkmoor
