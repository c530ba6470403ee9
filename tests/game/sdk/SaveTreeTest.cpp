#include "game/sdk/storage/SaveTree.h"

#include <doctest/doctest.h>

#include "engine/platform/Device.h"
#include "engine/types/Json.h"
#include "game/sdk/storage/SaveFile.h"
#include "tests/game/sdk/EarlierSave.h"
#include "tests/game/sdk/FillSave.h"

using namespace larkmoor;

namespace {

// Whether all that `before` says still stands in `now`, which may say more.
void CheckKept(const Json& before, const Json& now, const std::string& path = {}) {
  CAPTURE(path);
  if (before.IsObject()) {
    for (const auto& [key, value] : before.Members()) CheckKept(value, now[key], path + "." + key);
  } else if (before.IsArray()) {
    REQUIRE(now.Items().size() == before.Items().size());
    for (size_t i = 0; i < before.Items().size(); ++i) CheckKept(before[i], now[i], path + "[]");
  } else {
    CHECK(now == before);
  }
}

}  // namespace

TEST_CASE("saves of earlier versions keep every value") {
  SaveTree tree;
  CHECK(FromJson(tree, EarlierSave).problem == "");
  CheckKept(Json::Parse(EarlierSave), Json::Parse(ToJson(tree)));
}

TEST_CASE("every field reaches the disk and comes back") {
  SaveTree tree, read;
  FillSave(tree, 2);
  SaveFile file(Device::DataFolder() / "full-save");
  file.Write(tree, {});
  REQUIRE(file.Wait());
  SaveVersions versions;
  file.Read(read, versions);
  CHECK(EqualValues(read, tree));
}

TEST_CASE("a new game is what clearing a full one leaves, and what its text says") {
  const SaveTree fresh;
  SaveTree cleared, loaded;
  FillSave(cleared, 1);
  cleared.Clear();
  CHECK(ToJson(cleared) == ToJson(fresh));
  FillSave(loaded, 1);
  CHECK(FromJson(loaded, ToJson(fresh)));
  CHECK(ToJson(loaded) == ToJson(fresh));
}

TEST_CASE("balances never fall below nothing, and only energy can wait to be saved") {
  const auto asked = [](auto& balance, int amount) {
    const uint64_t before = StorageChanges::localVersion;
    StorageChanges::syncForce = false;
    balance.SetValue(amount);
    return std::to_string(balance.GetValue()) + (StorageChanges::localVersion > before ? " changed" : "") +
           (StorageChanges::syncForce ? " now" : "");
  };
  StorageHotel hotel;
  StorageCoin& coins = hotel.coinData.GetOrAdd(1);
  CHECK(asked(coins, 10) == "10 changed now");
  CHECK(asked(coins, -5) == "0 changed now");
  CHECK(asked(coins, -5) == "0");
  CHECK(asked(hotel.energyData, 3) == "3 changed");
}
