#include <doctest/doctest.h>

#include "game/config/HotelConfigManager.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

namespace {

std::vector<const HotelWorldMapConfig*> Hotels() {
  std::vector<const HotelWorldMapConfig*> maps;
  for (const HotelWorldMapConfig& map : HotelConfigManager::Instance().HotelWorldMapConfigs) {
    if (map.IsInGame) maps.push_back(&map);
  }
  return maps;
}

}  // namespace

TEST_CASE("no level is won by looking on") {
  InTheHotel game;
  const int errors = Log::Errors();
  for (const HotelWorldMapConfig* map : Hotels()) {
    for (int number = 1; number <= map->LevelCount; ++number) {
      const int id = map->MapId * 1000 + number;
      INFO("level ", id);
      game.Begin(id);
      game.Idle();
      CHECK_FALSE(game.Level().IsSuccess());
    }
  }
  CHECK(Log::Errors() == errors);
}

TEST_CASE("taps at random leave nobody stuck") {
  InTheHotel game;
  const int errors = Log::Errors();
  Random chance;
  for (const HotelWorldMapConfig* map : Hotels()) {
    for (int number = map->LevelCount; number > map->LevelCount - 4; --number) {
      const int id = map->MapId * 1000 + number;
      INFO("level ", id);
      game.Begin(id);
      HotelLevelCollection& level = game.Level();
      level.FaildConditions.clear();
      level.GiveUpChance = true;
      level.LastTime = 500;
      const auto& facilities = game.Scene().HotelComponents;
      for (int tap = 0; tap < 300 && level.IsStart; ++tap) {
        game.Scene().Taps.Touch(*facilities[chance.Int(0, std::ssize(facilities))]);
        game.Run(chance.Float(0.05f, 0.4f));
      }
      if (level.IsStart) game.Serve();
      CHECK(level.LastTime > 0);  // it has ended because all have left
    }
  }
  CHECK(Log::Errors() == errors);
}
