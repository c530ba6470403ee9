#include <GLES3/gl3.h>

#include <algorithm>

#include "engine/platform/Memory.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/storage/StorageHome.h"
#include "tests/bench/Bench.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

// A player who has finished every room, with the last choice in each place.
struct FinishedHome : Program {
  std::vector<int> roomIds;
  size_t entries = 0;

  FinishedHome() {
    EnterGame();
    for (int i = 0; i < 60 && !UIDecorationMainController::I(); ++i) Run(0.5f);
    for (const TableRoom& row : DataVisiter::Instance().GetRooms()) {
      if (row.Start_Node > 0 && !RoomManager::IsEventRoom(row.id)) Finish(*RoomManager::Instance().GetRoom(row.id));
    }
    RoomManager::Instance().ExitRoom();
  }
  void Finish(Room& room) {
    roomIds.push_back(room.Id());
    RoomManager::Instance().UnLockRoom(room.Id());
    HotelMapModel::Instance().UnlockMap(room.MapId());
    Decorating::Clean(room);
    for (RoomNode& node : room.Nodes()) {
      Decorating::EarnNode(node);
      if (!node.Items().empty()) Decorating::TakeItem(node.Items().back(), Decorating::Payment::Nothing);
    }
    room.Data().GetStorageRoom().alreadyComplete = true;
  }
  void Frame() {
    app.world.RunFrame();
    app.screen.Show();
    glFinish();
  }
  // Up to the first picture with the room's screen over it.
  void EnterNext() {
    RoomManager::Instance().EnterRoom(roomIds[entries++ % roomIds.size()]);
    do Frame();
    while (!UIDecorationMainController::I());
  }
};

}  // namespace

// A frame in the first room, with all its life.
BENCH(home_draw, ms) {
  FinishedHome home;
  home.EnterNext();
  home.Run(1);
  return bench::Median(600, [&] { home.Frame(); });
}

// The room that is entered has been let go before.
BENCH(room_change, ms) {
  FinishedHome home;
  std::vector<double> times;
  for (int i = 0; i < 17; ++i) {
    times.push_back(bench::Median(1, [&] { home.EnterNext(); }));
    home.Run(1);
  }
  std::sort(times.begin(), times.end());
  return times[times.size() / 2];
}

// How much the memory grows in ten walks through all rooms, after two for warming up.
BENCH(room_walks_growth, MB) {
  FinishedHome home;
  const auto walk = [&](size_t times) {
    for (size_t i = 0; i < times * home.roomIds.size(); ++i) {
      home.EnterNext();
      home.Run(1);
    }
    ReturnFreeMemory();  // as a change of scene does from time to time
    return double(MegabytesInUse());
  };
  const double before = walk(2);
  return walk(10) - before;
}
