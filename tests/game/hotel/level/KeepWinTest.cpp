#include <doctest/doctest.h>

#include "game/hotel/level/HotelKeepWinModel.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/StorageMap.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

TEST_CASE("a streak brings golden orders until a level is lost or its time is up, and doesn't begin again") {
  for (const bool loses : {true, false}) {
    CAPTURE(loses);
    InTheHotel game;
    HotelKeepWinModel::Enabled = true;
    game.Begin(11005);
    game.hotel.PassLevel();
    REQUIRE(game.hotel.InKeepWinActivity);
    if (loses) {
      game.Begin(11006);
      CHECK(game.Level().GoldOrderCount == 1);
      game.Idle();
    } else {
      game.hotel.CurKeepWinStorage->endTime = DeviceNow() - seconds(1);
    }
    HotelKeepWinModel::SetKeepWin(11007);
    CHECK_FALSE(game.hotel.InKeepWinActivity);
    CHECK(HotelKeepWinModel::GoldOrderCount(11007) == 0);
    HotelKeepWinModel::Enabled = false;
  }
}

TEST_CASE("a streak begins and ends with its group of levels") {
  InTheHotel game;
  for (const int level : {11005, 11006, 11007, 11008}) {
    CAPTURE(level);
    CHECK(HotelKeepWinModel::IsKeepWinBeginLevel(level) == (level == 11006));
    CHECK(HotelKeepWinModel::IsKeepWinEndLevel(level) == (level == 11008));
  }
}
