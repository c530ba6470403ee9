#include <doctest/doctest.h>

#include "game/config/HotelConfigManager.h"
#include "game/guide/RavadIvodGuideManager.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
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

// What the game recommends, as far as the coins go.
void Upgrade(HotelUpgradeModel& upgrades) {
  for (;;) {
    upgrades.CheckUpgradeRecommendUpgradeID();
    const int id = upgrades.GetRecommendID();
    if (id < 0 || !upgrades.StartUpgrade(id)) break;
    upgrades.SpeedUp(id);
  }
  upgrades.LstUpgradeOK.clear();
}

}  // namespace

TEST_CASE("an attentive player wins every level, with the upgrades that the levels before have paid for") {
  InTheHotel game;
  SUBCASE("past the lessons") {}
  SUBCASE("with them") { RavadIvodGuideManager::Instance().OpenGuide = true; }
  const int errors = Log::Errors();
  for (const HotelWorldMapConfig* map : Hotels()) {
    for (int number = 1; number <= map->LevelCount; ++number) {
      const int id = map->MapId * 1000 + number;
      game.Begin(id);
      game.Serve();
      const HotelLevelCollection& level = game.Level();
      INFO("level ", id, ": ", level.GetCurrent(), " of ", level.CompleteTarget, ", ", level.LastTime, " s left");
      CHECK(level.IsSuccess());
      game.hotel.QuitLevel();
      game.Run(0.1f);
      Upgrade(*game.hotel.UpgradeModel);
    }
  }
  CHECK(Log::Errors() == errors);
}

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
