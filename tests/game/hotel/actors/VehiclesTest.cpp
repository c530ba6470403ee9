/*
 * Follows guests who leave by taxi, cable car or lift, and a car that the waiter parks. Each test
 * plays a level until a guest reaches the state in question, then watches who holds the guest or
 * the car and whether both are gone in the end.
 */
#include "game/hotel/actors/HotelElevator.h"
#include "tests/game/hotel/AtWork.h"

using namespace larkmoor;
using State = GuestServiceState;

TEST_CASE("taxi and cable car take their guests away, but not during a pause") {
  AtWork game(11001);
  for (const auto& [level, riding] : {std::pair{11015, State::TakeTaxi}, {21015, State::TakeCableCar}}) {
    INFO(level);
    game.BeginSafely(level);
    const auto guest = game.ServeUntil(riding);
    game.Level().Pause();
    // The pause is longer than the 9 seconds that suffice after it, so a ride that ignored it
    // would be over by now.
    game.Run(20);
    REQUIRE(guest);
    game.Level().Resume();
    game.Run(9);
    CHECK_FALSE(guest);
  }
}

TEST_CASE("the lift waits for one who is slow to get in") {
  AtWork game(12001);
  const auto guest = game.ServeUntil(State::Exiting);
  const auto exit = game.Scene().GetKeyPoint(eScenePointType::GuestExit);
  game.RunUntil([&] { return guest->CurrentPoint == exit && !guest->IsMoveing(); });
  // At this speed he is still on his way in when a lift that didn't wait would have left.
  guest->InitSpeed(10);
  game.RunUntil([&] { return guest->Object().Under(&game.hotel.hotelElevator->Object()); });
  CHECK(game.hotel.hotelElevator->Object().LocalPosition() ==
        game.Scene().GetKeyPointPos(eScenePointType::ElvatorUpPoint));
  game.Run(2);
  CHECK_FALSE(guest);
}

TEST_CASE("the waiter parks a guest's car, and then goes on with the next tap") {
  AtWork game(21015);
  const auto guest = game.ServeUntil(State::CallParkingService);
  const auto car = guest->CarDriveNow;
  game.Touch("Garage");
  game.Touch("BroomCupboard");
  game.RunUntil([&] { return game.hotel.Waiter->IsInService; });
  // The car changes hands: the waiter has it now, and the guest must have let go of it.
  CHECK(game.hotel.Waiter->CarDriveNow == car);
  CHECK_FALSE(guest->CarDriveNow);
  game.Finish();
  CHECK_FALSE(car);
  CHECK(game.hotel.Waiter->TakeGoodsCout() == 1);
  CHECK(game.hotel.Waiter->CurrentSpeed == game.hotel.Waiter->NormalSpeed);
}
