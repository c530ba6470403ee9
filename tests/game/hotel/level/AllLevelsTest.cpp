/*
 * Plays the levels of the hotels that are in the game, to keep them winnable, not too easy and
 * free of logged errors. A simulated player goes through them at a given pace, spending the coins
 * on upgrades between them as a real one would. Others only look on or tap at random, and one test
 * measures how much of each facility can be hit. These tests depend on the real tables, so a
 * change of balance there can make them fail.
 */
#include <doctest/doctest.h>

#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/ItemData.h"
#include "game/config/ResourceId.h"
#include "game/config/RoomTables.h"
#include "game/config/TaskConfigManager.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/sdk/core/TableManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/wallet/HotelCoinModel.h"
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
  // Each round finishes one upgrade at once, so that the next recommendation can build on it. It
  // ends when nothing is recommended or the upgrade can't be started.
  for (;;) {
    upgrades.CheckUpgradeRecommendUpgradeID();
    const int id = upgrades.GetRecommendID();
    if (id < 0 || !upgrades.StartUpgrade(id)) break;
    upgrades.SpeedUp(id);
  }
  upgrades.LstUpgradeOK.clear();
}

// What the orders of a hotel's rooms pay, for each of its levels.
int CoinsFromTheBoard(const HotelWorldMapConfig& map) {
  int coins = 0;
  for (const TableRoom& room : TableManager::GetTable<TableRoom>()) {
    if (room.mapId != map.MapId) continue;
    for (const Task* task : TaskConfigManager::Instance().TaskList.FindAll(&Task::Group, room.id)) {
      for (const ItemData& item : ItemData::Zip(task->Reward, task->Reward_amount))
        coins += item.id == ResourceId::Coin ? item.count : 0;
    }
  }
  // The total is spread evenly and rounded down: 1000 coins over 30 levels give 33 for each.
  return coins / map.LevelCount;
}

struct Outcome {
  bool won = false;
  int reached = 0, goal = 1;
  size_t rulesBroken = 0;
};

Outcome Play(InTheHotel& game, int id, double pace) {
  game.Begin(id);
  game.Level().GiveUpChance = true;
  game.Serve(1e6f, pace);
  const HotelLevelCollection& level = game.Level();
  // The values are copied before QuitLevel, since level refers to the running game.
  const Outcome outcome{level.IsSuccess(), level.GetCurrent(), level.CompleteTarget, level.FaildReason.size()};
  game.hotel.QuitLevel();
  game.Run(0.1f);
  return outcome;
}

}  // namespace

TEST_CASE("at an ordinary pace, and with the upgrades that one can afford, levels are won but not given away") {
  constexpr int MostTries = 3, MostLosses = 6, Warmups = 3;
  constexpr float TooEasy = 1.6f;
  InTheHotel game;
  // The whole test runs once for each subcase, starting anew: first with the guide as it is, then
  // with it switched on.
  SUBCASE("past the lessons") {}
  SUBCASE("with them") { RavadIvodGuideManager::Instance().OpenGuide = true; }
  // The count goes on through the whole run, so only the difference at the end says anything.
  const int errors = Log::Errors();
  HomeSave().unlockNodeCount = HotelConfigManager::Instance().Global().LockVip;  // with all that pays extra
  int losses = 0;
  for (const HotelWorldMapConfig* map : Hotels()) {
    const bool goesOn = !map->IsActivityMap && map->OpenMap == 0;  // who has finished the game plays here
    // With 40 levels and 20 to loop, the numbers go up to 60 in such a hotel and to 40 elsewhere.
    for (int number = 1; number <= map->LevelCount + (goesOn ? map->LoopLevelCount : 0); ++number) {
      const int id = map->MapId * 1000 + number;
      Outcome last;
      for (int tries = 0; tries < MostTries && !last.won; ++tries) {
        last = Play(game, id, AttentivePlayer::Ordinary);
        // A level may be lost twice, but the losses of all levels together have a limit too.
        losses += !last.won;
        // The rooms pay once for each level, not for each try. Upgrades are bought after every
        // try, so a lost level is repeated with better facilities if the coins allow it.
        if (tries == 0)
          HotelCoinModel::Instance().SetCoin(HotelCoinModel::Instance().CoinNumber() + CoinsFromTheBoard(*map));
        Upgrade(*game.hotel.UpgradeModel);
      }
      INFO("level ", id, " came to ", last.reached, " of ", last.goal, ", with ", last.rulesBroken, " rules broken");
      CHECK_MESSAGE(last.won, "it is too hard: lost ", MostTries, " times in a row");
      // A goal of 10 may be reached with up to 15. The first three levels of each hotel are
      // exempt.
      if (number > Warmups) CHECK_MESSAGE(float(last.reached) < TooEasy * float(last.goal), "it is too easy");
    }
  }
  CHECK(losses <= MostLosses);
  CHECK(Log::Errors() == errors);
}

TEST_CASE("the first levels are won slowly and without an upgrade") {
  constexpr double Slow = 2;
  InTheHotel game;
  RavadIvodGuideManager::Instance().OpenGuide = true;
  for (const int id : {11001, 11002, 11003}) CHECK_MESSAGE(Play(game, id, Slow).won, "level ", id);
}

TEST_CASE("every facility is easy to hit") {
  constexpr int Steps = 10;        // across and down
  constexpr float Narrowest = 80;  // units
  InTheHotel game;
  for (const HotelWorldMapConfig* map : Hotels()) {
    // The hotel's last regular level, with guests about, so that whatever they put in front of the
    // facilities is there too.
    game.Begin(map->MapId * 1000 + map->LevelCount);
    game.Serve(30);
    for (const auto& facility : game.Scene().HotelComponents) {
      const SceneObject& area = *game.Scene().Find("ResponseArea")->FindDeep(facility->Object().Name());
      const Rect all = area.LocalRect();
      int free = 0;
      for (int i = 0; i < Steps * Steps; ++i) {
        // The middle of each of 100 cells: i = 37 is column 7, row 3, and so the spot (0.75,
        // 0.35).
        const Vec2 spot{(float(i % Steps) + 0.5f) / Steps, (float(i / Steps) + 0.5f) / Steps};
        const Vec2 point = Screen::Current().ToCanvas(area, all.Min() + all.Size() * spot);
        const auto hits = Pointer::HitsAt(point);
        // A spot is free if it lies on the canvas, the scene takes it for this facility, and the
        // first thing hit belongs to the scene and not to something above it.
        free += CanvasArea.Contains(point) && game.Scene().Taps.FacilityAt(point) == facility && !hits.empty() &&
                hits.front()->Object().Under(&game.Scene().Object());
      }
      INFO(area.Path());
      // At least 75 of the 100 spots.
      CHECK(free >= Steps * Steps * 3 / 4);
      CHECK(std::min(all.width, all.height) >= Narrowest);
    }
    game.hotel.QuitLevel();
    game.Run(0.1f);
  }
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
    // The last four regular levels, from the top down: 40, 39, 38 and 37 if there are 40.
    for (int number = map->LevelCount; number > map->LevelCount - 4; --number) {
      const int id = map->MapId * 1000 + number;
      INFO("level ", id);
      game.Begin(id);
      HotelLevelCollection& level = game.Level();
      // Without conditions no lost guest or order ends the level early, so the guests have to find
      // their way out by themselves.
      level.FaildConditions.clear();
      level.GiveUpChance = true;
      level.LastTime = 500;
      const auto& facilities = game.Scene().HotelComponents;
      for (int tap = 0; tap < 300 && level.IsStart; ++tap) {
        // This relies on Int leaving out its upper bound, or the index could run past the end.
        game.Scene().Taps.Touch(*facilities[chance.Int(0, std::ssize(facilities))]);
        // 300 taps take at most 120 seconds, which leaves plenty of the 500 for the rest of the
        // guests.
        game.Run(chance.Float(0.05f, 0.4f));
      }
      if (level.IsStart) game.Serve();
      CHECK(level.LastTime > 0);  // it has ended because all have left
    }
  }
  CHECK(Log::Errors() == errors);
}
