#include "game/hotel/PlayerSave.h"

#include <doctest/doctest.h>

#include "game/home/story/DialogueModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/wallet/BalanceRules.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/HotelItemModel.h"
#include "tests/game/Program.h"

using namespace larkmoor;

TEST_CASE("a new player gets the first balances once") {
  Program program;
  constexpr int Booster = 601;
  StorageManager::Instance().Clear();
  PlayerSave::SetUpNewPlayer();
  CHECK(HotelDiamondModel::Instance().DiamondNumber() > 0);
  CHECK(HotelEnergyModel::Instance().IsEnergyFull());
  CHECK(HotelItemModel::Instance().ItemNumber(Booster) > 0);
  CHECK(ClientMgr::Instance().FirstEnterGame);
  HotelDiamondModel::Instance().SetDiamondNumber(3);
  HotelItemModel::Instance().SetItemNumber(Booster, 0);
  PlayerSave::SetUpNewPlayer();
  CHECK(HotelDiamondModel::Instance().DiamondNumber() == 3);
  CHECK(HotelItemModel::Instance().ItemNumber(Booster) == 0);

  CHECK(ClientMgr::Instance().FirstEnterGame);  // the film may have been cut short
  DialogueModel::Instance().RecordTriggerdChapter(2);
  PlayerSave::SetUpNewPlayer();
  CHECK_FALSE(ClientMgr::Instance().FirstEnterGame);
}

TEST_CASE("of doubled maps the locked entries go") {
  // Capitals are unlocked.
  const std::pair<std::string, std::string> cases[] = {{"Abb", "A"}, {"ABb", "AB"}, {"BB", "BB"}, {"Abc", "Abc"}};
  Program program;
  const auto sink = Log::SetSink([](LogLevel, std::string_view) {});
  for (const auto& [saved, left] : cases) {
    auto& maps = HotelSave().maps;
    maps.Clear();
    for (const char entry : saved) {
      StorageMap& map = maps.Add();
      map.mapId = std::tolower(entry);
      map.unlock = bool(std::isupper(entry));
    }
    PlayerSave::RemoveDoubledMaps();
    std::string now;
    for (const StorageMap& map : maps) now += char(map.unlock ? std::toupper(map.mapId) : int(map.mapId));
    CHECK(now == left);
  }
  Log::SetSink(sink);
}

TEST_CASE("the highest level lies on a map of the hotel") {
  Program program;
  const auto sink = Log::SetSink([](LogLevel, std::string_view) {});
  HotelSave().maps.Clear();
  const auto fixed = [](int level) {
    HotelSave().maxLevel = level;
    PlayerSave::TryFixErrorMaxLevel();
    return int(HotelSave().maxLevel);
  };
  CHECK(fixed(99003) == 99003);  // nothing better is known
  for (const auto& [mapId, level, unlocked] : {std::tuple{98, 98009, true}, {11, 11004, true}, {12, 12001, false}}) {
    StorageMap& map = HotelSave().maps.Add();
    map.mapId = mapId;
    map.levelId = level;
    map.unlock = unlocked;
  }
  CHECK(fixed(99003) == 11004);
  CHECK(fixed(11002) == 11002);
  CHECK(fixed(0) == 0);

  HotelSave().maps[1].levelId = 55005;
  HotelSave().maps[2].levelId = 0;
  PlayerSave::RepairMapLevels();
  CHECK(HotelSave().maps[1].levelId == 11005);
  CHECK(HotelSave().maps[2].levelId == 12001);
  Log::SetSink(sink);
}
