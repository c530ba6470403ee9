// What the game takes of the machine while it is played.
#include <SDL2/SDL.h>

#include <ctime>

#include "engine/app/Script.h"
#include "game/ui/UIManager.h"
#include "tests/bench/Bench.h"
#include "tests/bench/FinishedHome.h"

using namespace larkmoor;

namespace {

enum class Mouse { Still, Moving };

// Percent of a core, of all the program's threads, once everything has come to rest.
Routine Watch(Mouse mouse, double* share) {
  constexpr int SecondsToSettle = 12, SecondsToWatch = 6;
  std::clock_t before = 0;
  double since = 0;
  for (int second = 0; second < SecondsToSettle + SecondsToWatch; ++second) {
    if (second == SecondsToSettle) before = std::clock(), since = GameClock().RealTime();
    World::Current().Focus(true);  // nobody else manages the windows here
    SDL_Event moved{.type = SDL_MOUSEMOTION};
    if (mouse == Mouse::Moving) SDL_PushEvent(&moved);
    co_await RealSeconds{1};
  }
  *share = 100 * double(std::clock() - before) / CLOCKS_PER_SEC / (GameClock().RealTime() - since);
  App::Current().Quit();
}

// In the last room, with its snow, steam and fire, or where these lines of a script lead from there.
double ShareOfCore(Mouse mouse, std::string_view way = {}) {
  FinishedHome home(InWindow);
  Script::Do("debug open gates up to 49");
  RoomManager::Instance().EnterRoom(home.roomIds.back());
  home.Run(1);
  Script script("the way", way, {.windows = &UIManager::Instance()});
  home.app.world.Start(script.Play());
  double share = 0;
  home.app.world.Start(Watch(mouse, &share));
  home.app.Run();
  return share;
}

}  // namespace

BENCH(home_idle, %) { return ShareOfCore(Mouse::Still); }
BENCH(home_played, %) { return ShareOfCore(Mouse::Moving); }
BENCH(board_played, %) { return ShareOfCore(Mouse::Moving, "go Merge blur"); }
BENCH(map_played, %) { return ShareOfCore(Mouse::Moving, "go Chapter cover"); }
BENCH(level_played, %) { return ShareOfCore(Mouse::Moving, "level 11002\nserve 30"); }
BENCH(season_played, %) { return ShareOfCore(Mouse::Moving, "debug enter room 9903"); }
