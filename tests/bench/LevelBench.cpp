/*
 * Measures the hotel level with the most guests: single frames from the rush hour on, with and
 * without drawing, and a whole level simulated in one go.
 */
#include <GLES3/gl3.h>

#include "game/config/HotelConfigManager.h"
#include "tests/bench/Bench.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

namespace {

constexpr float RushHour = 45;  // seconds into the level

// The one with the most guests.
struct BusiestLevel : InTheHotel {
  BusiestLevel() {
    HotelConfigManager& tables = HotelConfigManager::Instance();
    const HotelLevelConfig* busiest = nullptr;
    for (const HotelWorldMapConfig& map : tables.HotelWorldMapConfigs) {
      for (int number = 1; map.IsInGame && number <= map.LevelCount; ++number) {
        // Level ids join map and number: map 11, level 2 is 11002.
        const auto* level = tables.GetHotelLevelConfigById(map.MapId * 1000 + number);
        // Among equals the last one wins.
        if (!busiest || level->GuestCount >= busiest->GuestCount) busiest = level;
      }
    }
    Begin(busiest->LevelId);
  }
  // Serves on as a routine while the measured frames run.
  void KeepServing() { app.world.Start(AttentivePlayer::Serve()); }
};

}  // namespace

BENCH(level_logic, ms) {
  BusiestLevel game;
  game.Serve(RushHour);
  game.KeepServing();
  return bench::Median(1000, [&] { game.app.world.RunFrame(); });
}

BENCH(level_draw, ms) {
  BusiestLevel game;
  game.Serve(RushHour);
  game.KeepServing();
  return bench::Median(300, [&] {
    game.app.world.RunFrame();
    game.app.screen.Show();
    glFinish();
  });
}

// Three minutes of it, whatever its length.
BENCH(level_simulated, ms) {
  BusiestLevel game;
  const double from = GameClock().Time();
  const double took = bench::Median(1, [&] { game.Serve(); });
  // Scaled to 180 seconds of game time: 40 ms for a level of 90 seconds count as 80.
  return took * 180 / (GameClock().Time() - from);
}
