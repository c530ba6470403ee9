#include "game/sdk/storage/SaveTree.h"
#include "game/sdk/storage/StorageHotelActivity.h"

#include <doctest/doctest.h>

#include "engine/platform/Device.h"
#include "engine/types/Json.h"
#include "game/sdk/storage/SaveFile.h"
#include "tests/game/sdk/EarlierSave.h"
#include "tests/game/sdk/FillSave.h"

using namespace larkmoor;

static_assert(!std::is_assignable_v<ServerMoment<int64_t>&, ServerMoment<int64_t, seconds>>);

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

// What is zero there isn't written, and a new entry must read alike.
void CheckNewEntries(engine::ValueRef value) {
  const engine::Type& type = *value.type;
  if (type.kind == engine::Kind::Record) {
    for (const engine::Field& field : type.fields) CheckNewEntries({*field.type, field.In(value.data)});
  } else if (type.kind == engine::Kind::List || type.kind == engine::Kind::Map) {
    const engine::ValueRef entry = type.kind == engine::Kind::List
                                       ? engine::ValueRef(*type.item, type.list->append(value.data))
                                       : AddEntry(value, "1");
    const std::string text = ToJson(value, {.skipZeros = true});
    if (type.item->kind != engine::Kind::Record) return;
    for (size_t at = text.find(':'); at != text.npos; at = text.find(':', at + 1))
      CHECK_MESSAGE(text[at + 1] == '{', text);
    CheckNewEntries(entry);
  }
}

TEST_CASE("entries of lists and maps begin with nothing") {
  SaveTree tree;
  CheckNewEntries(tree);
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
