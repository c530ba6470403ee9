#include <algorithm>

#include "engine/platform/Memory.h"
#include "tests/bench/Bench.h"
#include "tests/bench/FinishedHome.h"

using namespace larkmoor;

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
