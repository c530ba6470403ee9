#include "game/hotel/level/RoomServiceGenerator.h"

#include <doctest/doctest.h>

#include "game/config/MapTables.h"
#include "game/core/Manager.h"

using namespace larkmoor;

namespace {

struct Hotel final : RoomServiceGenerator::Rooms {
  World world;
  RoomServiceGenerator waves{*this};
  int willing = 0, allowed = 9;
  bool over = false;
  std::vector<GeneratorRoomServiceInfo> calls;

  Hotel(std::vector<int> counts, int condition, std::vector<int> orders) {
    waves.StartGenerate({.GeneratorCount = counts,
                         .GeneratorCondition = std::vector(counts.size(), condition),
                         .GeneratorTimeLimit = std::vector(counts.size(), 6.f)},
                        std::move(orders));
    waves.OnGuestEnterRoom();
  }
  size_t CallsAfter(float seconds) {
    for (int i = 0; i < int(seconds * 20); ++i) waves.Tick(0.05f);
    return calls.size();
  }

  int Willing() const override { return willing; }
  int Allowed() const override { return allowed; }
  bool IsHaveNothingToDo() const override { return false; }
  void Call(const GeneratorRoomServiceInfo& order) override {
    --willing;
    calls.push_back(order);
  }
  void NoMoreOrders() override { over = true; }
};

}  // namespace

TEST_CASE("a wave waits for enough guests, and after its time makes do with fewer") {
  Hotel hotel({3}, 9, {7, 7, 7});
  hotel.willing = 1;
  CHECK(hotel.CallsAfter(7.5f) == 0);
  CHECK(hotel.CallsAfter(1) == 1);
  hotel.willing = 2;
  CHECK(hotel.CallsAfter(2.5f) == 1);  // its third of the rest
  CHECK(hotel.CallsAfter(2) == 3);
  CHECK(hotel.CallsAfter(1) == 3);
  CHECK(hotel.over);
}

TEST_CASE("the next wave comes when all of this one is finished, even an order that was served while it went out") {
  Hotel hotel({2, 2}, 0, {7, 7, 7, 7});
  hotel.willing = 4;
  REQUIRE(hotel.CallsAfter(2.2f) == 1);
  hotel.waves.OnFinishRoomService(hotel.calls[0]);
  CHECK(hotel.CallsAfter(30) == 2);
  hotel.waves.OnFinishRoomService(hotel.calls[1]);
  CHECK(hotel.CallsAfter(1) == 4);
}

TEST_CASE("an order isn't lost when its guest leaves just before") {
  Hotel hotel({2}, 1, {7, 8});
  hotel.willing = 2;
  REQUIRE(hotel.CallsAfter(2.2f) == 1);
  hotel.willing = 0;
  CHECK(hotel.CallsAfter(20) == 1);
  hotel.willing = 1;
  CHECK(hotel.CallsAfter(1) == 2);
}

TEST_CASE("nothing is ordered three times in a row while there is something else") {
  for (int seed = 0; seed < 30; ++seed) {
    Hotel hotel({4}, 1, {7, 7, 7, 8});
    hotel.world.random.Seed(seed);
    hotel.willing = 4;
    REQUIRE(hotel.CallsAfter(5) == 4);
    CHECK(hotel.calls[3].ServiceId == 7);
  }
}
