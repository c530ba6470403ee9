/*
 * Checks the waiter's queue of taps: how they are numbered, dropped, skipped and taken up again,
 * and what ends up in his two hands. Taps enter by Touch and show as numbers on the facility's
 * badge, while he works them off in order as the game runs. Item ids tell what he carries.
 */
#include "game/hotel/facilities/RoomComponent.h"
#include "tests/game/hotel/AtWork.h"

using namespace larkmoor;

namespace {

constexpr int Inn = 11001;
constexpr int Cocoa = 1201, Broom = 1202, Towels = 1203, Pie = 1204;

}  // namespace

TEST_CASE("taps wait with their numbers, nine at most, and can be called off") {
  AtWork game(Inn);
  // The oven has taps 1, 3, 4, 6 and 7, of which the badge shows four and then dots. The shelf has
  // 2 and 8. The cocoa machine is the tenth tap and is refused.
  for (const char* name : {"Oven", "LinenShelf", "Oven", "Oven", "BroomCupboard", "Oven", "Oven", "LinenShelf",
                           "BroomCupboard", "CocoaMachine"})
    game.Touch(name);
  CHECK(game.Badge("Oven") == "1+3+4+6...");
  CHECK(game.Badge("LinenShelf") == "2+8");
  CHECK(game.Badge("CocoaMachine") == "");

  // The work that he has begun stays, and only what waits behind it is dropped.
  game.hotel.Waiter->WorkContainer.CleanWork();
  CHECK(game.Badge("Oven") == "1");
  CHECK(game.Badge("LinenShelf") == "");
  game.Finish();
  CHECK(game.Badge("Oven") == "");
  CHECK(game.hotel.Waiter->HaveItem(Pie));  // he has waited until it was baked
  CHECK(game.hotel.Waiter->TakeGoodsCout() == 1);
}

TEST_CASE("without the broom he says so, points at it, and skips the taps right behind") {
  AtWork game(Inn);
  Waiter& waiter = *game.hotel.Waiter;
  game.Scene().AllRoomDirty();
  // The first tap on the room fails for want of a broom and takes the second with it. The cupboard
  // moves up to 1, and the last two taps to 2 and 3.
  for (const char* name : {"Room1", "Room1", "BroomCupboard", "Room1", "Room1"}) game.Touch(name);
  game.RunUntil([&] { return waiter.Find("Think")->Active(); });
  CHECK(game.Badge("BroomCupboard") == "1");
  CHECK(game.Badge("Room1") == "2+3");
  CHECK(game.The("BroomCupboard").UILayer->Find("Hint")->Active());

  auto& room = game.The<RoomComponent>("Room1");
  game.RunUntil([&] { return room.IsFree(); });
  CHECK(waiter.WorkContainer.IsIdle());  // the second tap has become pointless
  // Cleaning uses the broom up.
  CHECK_FALSE(waiter.HaveItem(Broom));
}

TEST_CASE("two hands hold two things, and a machine makes more as soon as there is room") {
  AtWork game(Inn);
  Waiter& waiter = *game.hotel.Waiter;
  HotelBaseComponent& machine = game.The("CocoaMachine");
  game.RunUntil([&] { return !machine.IsWorking(); });
  game.Do("CocoaMachine");
  CHECK(machine.Count() == machine.Slots() - 1);
  CHECK(machine.IsWorking());

  // The cocoa is in his left hand already. The towels take the other one, so the oven finds no
  // hand free.
  game.Do("LinenShelf");
  game.Do("Oven");
  CHECK(waiter.InHand(HandType::LeftHand).Id() == Cocoa);
  CHECK(waiter.InHand(HandType::RithtHand).Id() == Towels);
  CHECK(game.The("Oven").Count() == 0);  // nothing was baked that he couldn't carry

  waiter.ThrowItem(HandType::LeftHand);
  CHECK(waiter.CAnimationName == "onehand");
  game.Do("Oven");
  CHECK(waiter.InHand(HandType::LeftHand).Id() == Pie);
}

TEST_CASE("a pause holds the walk and the work") {
  AtWork game(Inn);
  const Waiter& waiter = *game.hotel.Waiter;
  game.Touch("Oven");
  game.Run(0.2f);
  game.Level().Pause();
  const Vec2 place = waiter.Object().LocalPosition();
  // Long enough to reach the oven and to fill the cocoa machine, if the pause let anything
  // through.
  game.Run(10);
  CHECK(waiter.Object().LocalPosition() == place);
  CHECK(game.The("CocoaMachine").Count() == 0);
  game.Level().Resume();
  game.Finish();
  CHECK(waiter.HaveItem(Pie));
}

TEST_CASE("one who is called away on the way goes on afterwards") {
  AtWork game(Inn);
  game.Touch("Oven");
  // This replaces the way to the oven but must not lose the tap that led there.
  game.hotel.Waiter->MoveTo(eScenePointType::GuestEnter);
  game.Finish();
  CHECK(game.hotel.Waiter->HaveItem(Pie));
}
