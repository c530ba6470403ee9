#include <doctest/doctest.h>

#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/map/HotelMapTimeRewardModel.h"
#include "game/hotel/map/WorldMapScroll.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/ui/RedPointCenter.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

TEST_CASE("a drag of the world map ends on a page") {
  const struct {
    const char* name;
    WorldMapScroll::Drag drag;
    int from, to;
  } cases[] = {
      {"a swipe turns one, however far", {0.1f, 0.9f, -500}, 0, 1},
      {"none beyond the last", {0.1f, 0.1f, -600}, 2, 2},
      {"a tiny swipe", {0.1f, -0.03f, 30}, 1, 1},
      {"a tiny slow drag", {1, 0.01f, -10}, 1, 1},
      {"a slow drag seeks the nearest", {1, 0.9f, -500}, 0, 2},
      {"of two the later", {1, 0.25f, 300}, 0, 1},
  };
  for (const auto& test : cases)
    CHECK_MESSAGE(WorldMapScroll::PageAfter(test.drag, {600, 0, -600}, test.from) == test.to, test.name);
}

TEST_CASE("a hotel's timed reward pays once for each wait") {
  InTheHotel game;
  const auto moveClock = [&](int64_t hours) {
    game.app.world.clock.SetDeviceTime(game.app.world.clock.DeviceTime() + hours * 3'600'000);
    game.Run(1.5f);
  };
  CHECK(game.hotel.MapTimeRewardModel->GetReward(11).empty());  // locked

  HomeSave().unlockNodeCount = 100;
  game.hotel.DisposeModel();  // as after a restart
  game.hotel.EnterMap(11);
  HotelMapTimeRewardModel& rewards = *game.hotel.MapTimeRewardModel;
  CHECK(rewards.GetReward(11).empty());  // too early
  moveClock(1000);
  CHECK(RedPointCenter::Instance().Get("mapreward") == 1);
  CHECK_FALSE(rewards.GetReward(11).empty());
  CHECK(rewards.GetReward(11).empty());
  CHECK(RedPointCenter::Instance().Get("mapreward") == 0);

  moveClock(4);
  CHECK_FALSE(rewards.GetReward(11).empty());
}
