/*
 * Takes the player from the home into rooms that belong to events, and checks that a visit brings
 * its own HUD and leaves no trace once it is over. Enter starts a visit and waits for it, while
 * IsAtHome gathers what must hold before and after: the room, the HUD and the injected steps. The
 * tests end visits by leaving, by a scene change and by a failed entry.
 */
#include <doctest/doctest.h>

#include "game/flow/SceneFsm.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomVisit.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIManager.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

constexpr int Showroom = 9999, BlossomRoom = 1002;
constexpr char Hud[] = "Exhibition/UIMainHome";

struct Visitor : Program {
  RoomManager& rooms = RoomManager::Instance();
  RoomVisit& visit = RoomVisit::Instance();
  int arrived = 0;

  Visitor() {
    StorageManager::Instance().Clear();
    EnterGame();
    for (int i = 0; i < 60 && !UIMainGroupController::Instance(); ++i) Run(0.5f);
    REQUIRE(IsAtHome());
  }
  // Answers whether the visit could begin. The callback counts arrivals apart from that, so a
  // refused visit must leave arrived as it was.
  bool Enter(int room = Showroom) {
    const bool goes =
        visit.Enter({.id = room, .hud = Hud, .currency = ResourceId::ExhibitionCoin}, [this] { ++arrived; });
    Run(4);
    return goes;
  }
  // With all that belongs to it, and nothing of a visit.
  bool IsAtHome() {
    return rooms.CurrentInRoom() && rooms.CurrentInRoom()->Id() == 1 && UIMainGroupController::Instance() &&
           visit.RoomId() == 0 && !UIManager::Instance().IsWindowOpen(Hud) &&
           !MethodInjector::I().ExAffordNodeTest.IsInjected();
  }
};

}  // namespace

TEST_CASE_FIXTURE(Visitor, "an event's room has its own HUD and no part in the home's progress") {
  REQUIRE(Enter());
  CHECK(arrived == 1);
  CHECK(rooms.CurrentInRoom()->Id() == Showroom);
  // The stored room is still the home's, although another is on the screen.
  CHECK(rooms.GetCurrentStorageRoomId() == 1);
  CHECK(UIManager::Instance().IsWindowOpen(Hud));
  CHECK_FALSE(UIMainGroupController::TryAnimShow());
  CHECK_FALSE(UIMainGroupController::Instance());

  const int before = HomeSave().unlockNodeCount;
  RoomNode& place = rooms.CurrentInRoom()->Nodes().front();
  UIDecorationMainController::I()->ToDecorationSelectProcedure(place);
  Run(1);
  // Taken at its price and with the usual steps, so that the unchanged count below is due to the
  // visit and not to a shortcut.
  UIDecorationMainController::I()->Take(place.Items().front(), Decorating::Payment::Price);
  Run(3);
  CHECK(place.SelectedItem() == &place.Items().front());
  CHECK(HomeSave().unlockNodeCount == before);

  visit.Leave();
  Run(5);
  CHECK(IsAtHome());
}

TEST_CASE_FIXTURE(Visitor, "however a visit ends or fails, all is as before") {
  CHECK_FALSE(Enter(12345));
  CHECK(IsAtHome());

  REQUIRE(Enter());
  // There is no Leave in between, so the first visit's end must not close the HUD or remove the
  // steps that the second needs.
  REQUIRE(Enter(BlossomRoom));  // from one into the other
  CHECK(visit.RoomId() == BlossomRoom);
  CHECK(UIManager::Instance().IsWindowOpen(Hud));
  SceneFsm::Instance().ChangeScene(SceneType::Chapter);  // as a level, or a loading screen
  Run(3);
  // The scene change alone has ended the visit.
  CHECK(visit.RoomId() == 0);
  CHECK_FALSE(UIManager::Instance().IsWindowOpen(Hud));
  SceneFsm::Instance().ChangeScene(SceneType::Home);
  Run(3);
  CHECK(IsAtHome());

  SceneFsm::Instance().ChangeScene(SceneType::Merge);
  Run(3);
  REQUIRE(Enter());  // from the board
  // Showroom, BlossomRoom and Showroom again make three; the unknown room 12345 added none.
  CHECK(arrived == 3);
  visit.Leave();
  Run(5);
  // The visit began at the board, yet leaving it leads home.
  CHECK(IsAtHome());
}
