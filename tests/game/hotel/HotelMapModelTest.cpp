#include "game/hotel/map/HotelMapModel.h"

#include <doctest/doctest.h>

#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GameHelper.h"
#include "game/sdk/storage/StorageMap.h"
#include "tests/game/wallet/SamplePlayer.h"

using namespace larkmoor;

namespace {

struct Player : SamplePlayer {
  HotelMapModel& maps = HotelMapModel::Instance();

  std::string Saved() const {  // "12 11*": those with a star are open
    std::string all;
    for (const StorageMap& map : HotelSave().maps) {
      all += (all.empty() ? "" : " ") + std::to_string(map.mapId) + (map.unlock ? "*" : "");
    }
    return all;
  }
};

}  // namespace

TEST_CASE_FIXTURE(Player, "players begin on the first map; events don't take them further") {
  CHECK_FALSE(maps.IsUnlock(11));
  CHECK(maps.GetLatestLevelByMap(12) == 12001);
  CHECK(GameHelper::Instance().GetLevelFailureCount(12001) == 0);
  CHECK(Saved().empty());  // who only asks changes nothing
  CHECK(maps.GetLatestLevelId() == 11001);
  maps.UnlockMap(91);
  maps.UnlockMap(5);  // there is none
  maps.StorageLevelId(11, 11003);
  CHECK(Saved() == "91* 11*");
  CHECK(maps.GetLatestLevelId() == 11003);
  CHECK(maps.MaxMapID == 11);
  maps.UnlockMap(21);
  CHECK(Saved() == "91* 21* 11*");
  CHECK(ClientMgr::Instance().MaxWorldID() == 2);
  CHECK(maps.GetMapLimitLevelId(11) == 11040);
  CHECK(maps.GetActivityMapType(91) == ActivityMapType::Sakura);
}

TEST_CASE_FIXTURE(Player, "who has finished maps without tickets gets the next ones opened") {
  maps.UnlockMap(11);
  maps.UnlockMap(12);
  maps.UnlockMap(13);
  for (int map : {11, 13}) maps.StorageLevelId(map, map * 1000 + 4);
  for (int i = 0; i < 2; ++i) {
    maps.FixOldData();
    CHECK(Saved() == "21* 13* 12* 11*");
    CHECK(maps.IsPlayTicket(11));
    CHECK_FALSE(maps.IsPlayTicket(12));
    CHECK_FALSE(maps.IsPlayTicket(13));
  }
}

TEST_CASE_FIXTURE(Player, "beginnings and losses are counted for each level") {
  GameHelper& levels = GameHelper::Instance();
  levels.AddLevelFailureCount(11005, 1);
  levels.AddLevelFailureCount(11005, 1);
  levels.AddLevelEnterTime(11005, 3);
  CHECK(levels.GetLevelFailureCount(11005) == 2);
  CHECK(levels.GetLevelEnterTime(11005) == 3);
  CHECK(levels.GetLevelFailureCount(11006) == 0);
}
