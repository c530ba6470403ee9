#include <GLES3/gl3.h>

#include <algorithm>
#include <ctime>

#include "engine/platform/Memory.h"
#include "game/app/PrivacyModel.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/DialogueModel.h"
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

  explicit FinishedHome(Options options = {.headless = true, .now = 0}) : Program(std::move(options)) {
    PrivacyModel::SetPrivacyAgreed();
    DialogueModel::Instance().hasAudience = HotelWorldGuideManager::Instance().OpenGuide = false;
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

// Percent of a core, of all the program's threads, once everybody has long left the mouse alone.
Routine WatchIdling(double* share) {
  co_await RealSeconds{12};
  const std::clock_t before = std::clock();
  const double since = GameClock().RealTime();
  co_await RealSeconds{6};
  *share = 100 * double(std::clock() - before) / CLOCKS_PER_SEC / (GameClock().RealTime() - since);
  App::Current().Quit();
}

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

// What the last room takes while nobody plays, with its snow, steam and fire, and without a graphics card.
BENCH(home_idle, %) {
  setenv("SDL_VIDEODRIVER", "offscreen", true);  // a window that nobody sees
  setenv("LIBGL_ALWAYS_SOFTWARE", "1", true);
  setenv("ALSOFT_DRIVERS", "null", true);
  FinishedHome home(Options{});
  RoomManager::Instance().EnterRoom(home.roomIds.back());
  double share = 0;
  home.app.world.Start(WatchIdling(&share));
  home.app.Run();
  return share;
}
