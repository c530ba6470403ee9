/*
 * Serves a level in three hotels for a while, then sends all its guests away at once and checks
 * that they are gone soon after.
 */
#include <doctest/doctest.h>

#include "game/hotel/actors/GuestTravel.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

TEST_CASE("guests who are sent away leave every hotel, whatever they were doing") {
  for (const int levelId : {11009, 12009, 21009}) {
    CAPTURE(levelId);
    InTheHotel game;
    game.Begin(levelId);
    game.Serve(25);
    std::vector<Ref<Guest>> guests = game.Level().CurrentGuestList;
    // The list can hold empty references, and those would pass the last check without proving
    // anything.
    std::erase_if(guests, [](const Ref<Guest>& guest) { return !guest; });
    REQUIRE(guests.size() > 1);
    for (const auto& guest : guests) guest->Travel().ForceToExitPoint();
    game.Run(25);
    for (const auto& guest : guests) CHECK_MESSAGE(!guest, "still in state ", int(guest->Status));
  }
}
