/*
 * Checks that debug entries can be run by name from a line of text, and that no two share an
 * English name.
 */
#include "game/debug/DebugModel.h"

#include <doctest/doctest.h>

#include <set>

#include "engine/app/Script.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/wallet/HotelItemModel.h"
#include "tests/game/wallet/SamplePlayer.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(SamplePlayer, "a debug entry takes its values from a script's line, and nonsense changes nothing") {
  Script::Do("debug add item 601 3");
  // The same entry under its other name, with spaces to spare: 3 - 1 leaves 2 items.
  Script::Do("debug 增加道具  601  -1");
  CHECK(HotelItemModel::Instance().ItemNumber(Shoes) == 2);

  const std::string before = StorageManager::Instance().ToJson();
  // With 2 items held, -5 would leave -3, and 99999999999 does not fit an int. Other lines have an
  // unknown name, or too few or too many values.
  for (const std::string line : {"add items 601 3", "add item 601", "add item 601 3 4", "add item 601 -5",
                                 "add item 601 -2147483648", "add coins 99999999999", "add coins x", "set energy"}) {
    CAPTURE(line);
    CHECK_THROWS_AS(DebugModel::Run(line), DebugRefusal);
  }
  CHECK(StorageManager::Instance().ToJson() == before);
}

TEST_CASE("every debug entry has an English name of its own") {
  std::set<std::string> names;
  for (const DebugCfg& entry : Registered<DebugCfg>()) {
    CAPTURE(entry.english);
    // insert reports false for a name already taken.
    CHECK((!entry.english.empty() && names.insert(entry.english).second));
  }
}
