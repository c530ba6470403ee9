/*
 * Checks how the row of a level is turned into a list of guests with their rooms, orders and
 * services. Chance decides who gets what, so the tests draw many times and compare totals, which
 * must not vary. Rows that can't be fulfilled have to log the expected error and still give a
 * usable result.
 */
#include "game/hotel/level/GuestTimeline.h"

#include <doctest/doctest.h>

#include <algorithm>
#include <set>

#include "game/core/Manager.h"
#include "tests/ExpectedError.h"

using namespace larkmoor;
using Ints = std::vector<int>;

namespace {

HotelLevelConfig Level() {
  return {.LevelId = 11005,
          .GuestCount = 6,
          .GuestGroupFirst = 3,
          .GuestTimeline = {1, 2, 3, 4, 5, 6},
          .GuestTypeGroup = {1, 2},
          .GuestTypeGroupWeight = {2, 1},
          .RoomType = {1, 2, 3},
          .RoomTypeWeight = {3, 2, 1},
          .RoomStayTime = {12, 18},
          .RoomServiceItems = {7, 8},
          .RoomServiceWeight = {1, 1},
          .RoomOrderCount = {2, 0, 1, 1, 0, 0},
          .SpecialServiceRatio = 0.5,
          .SpecialServiceArea = {21, 22},
          .SpecialServiceWeight = {1, 1},
          .SlotCount = {2, 1}};
}

}  // namespace

TEST_CASE("weights deal out exactly so many, the rest going to the last") {
  // The weights add up to 4, so 5 and 6 get a quarter of 10 each, rounded down to 2, and 7 gets
  // the other 6.
  CHECK(GuestTimeline::GetListByWeight({5, 6, 7}, {1, 1, 2}, 10) == Ints{5, 5, 6, 6, 7, 7, 7, 7, 7, 7});
  CHECK(GuestTimeline::GetListByWeight({5}, {9}, 2) == Ints{5, 5});
  // Two ways to be refused: weights that add up to nothing, and fewer weights than values.
  const ExpectedError refused("can't be dealt out");
  CHECK(GuestTimeline::GetListByWeight({5, 6}, {0, 0}, 2).empty());
  CHECK(GuestTimeline::GetListByWeight({5, 6}, {1}, 2).empty());
}

TEST_CASE("however chance falls, a level has the guests, orders and services of its row") {
  World world;
  for (int draw = 0; draw < 200; ++draw) {
    const auto guests = GuestTimeline::CreatTimelineQueue(Level(), 0.2f);
    REQUIRE(guests.size() == 6);
    // The first three guests want three different rooms, in line with GuestGroupFirst.
    CHECK(std::set{guests[0].RoomType, guests[1].RoomType, guests[2].RoomType}.size() == 3);
    std::multiset<int> all;
    int vips = 0, games = 0;
    for (const HotelTimelineConfig& guest : guests) {
      all.insert(guest.RoomService.begin(), guest.RoomService.end());
      all.insert(guest.SpecialService.begin(), guest.SpecialService.end());
      vips += guest.IsVip;
      games += guest.SlotCount;
      CHECK(std::set(guest.SpecialService.begin(), guest.SpecialService.end()).size() == guest.SpecialService.size());
      REQUIRE(guest.RoomServiceInterval.size() == guest.RoomService.size());
      CHECK(std::ranges::is_sorted(guest.RoomServiceInterval));
      for (float time : guest.RoomServiceInterval) CHECK(time <= guest.RoomStayTime);
    }
    // The order counts add up to 4, shared evenly by 7 and 8. Half of 6 guests times 2 services
    // makes 6, three of each.
    CHECK(all == std::multiset{7, 7, 8, 8, 21, 21, 21, 22, 22, 22});
    CHECK(vips == 2);
    CHECK(games == 3);
  }
}

TEST_CASE("guests ask for their services in any order") {
  World world;
  HotelLevelConfig level = Level();
  level.SpecialServiceRatio = 1;
  std::set<Ints> orders;
  for (int draw = 0; draw < 20; ++draw) {
    for (const auto& guest : GuestTimeline::CreatTimelineQueue(level)) orders.insert(guest.SpecialService);
  }
  // At a ratio of 1 everybody gets both services. Among the 120 guests of 20 draws, both orders
  // have to turn up.
  CHECK(orders == std::set<Ints>{{21, 22}, {22, 21}});
}

TEST_CASE("a row that asks for the impossible still gives its guests") {
  World world;
  HotelLevelConfig level = Level();
  level.RoomStayTime = {1, 1};
  level.SpecialServiceRatio = 1;
  // Of 12 services, weights of 9 to 1 would give 10 to the first, but six guests can't take it
  // more than once each. There is also just one time for all six.
  level.SpecialServiceWeight = {9, 1};
  level.GuestTimeline = {1};
  const ExpectedError named("more guests than times");
  const auto guests = GuestTimeline::CreatTimelineQueue(level);
  REQUIRE(guests.size() == 6);
  CHECK(guests.back().SpawnInterval == 2);
}

TEST_CASE("a special guest can have the services first, and waits for the first order as long as the row says") {
  World world;
  const SpecialGuestConfig row{.WaitTime = {3, 3},
                               .OrderInterval = {5, 5},
                               .OrderCount = 4,
                               .OrderItems = {101},
                               .OrderService = {201},
                               .ItemsWeight = {1, 3},
                               .OrderRule = 2};
  // Ranges with equal ends leave nothing to chance. Weights of 1 to 3 make one item and three
  // services out of 4 orders, and the first wait is 3 from WaitTime, the others 5 from
  // OrderInterval.
  const SpecialTimelineConfig guest = GuestTimeline::CreatSpecialTimelineList(12015, {row}).at(0);
  CHECK(guest.Id == 12001);
  CHECK(guest.OrderList == Ints{201, 201, 201, 101});
  CHECK(guest.OrderInterval == std::vector<float>{3, 5, 5, 5});
  CHECK(guest.GetSpecialOrderTypeById(201) == SpecialOrderType::ServiceOrder);
  CHECK(guest.GetSpecialOrderTypeById(101) == SpecialOrderType::ItemOrder);
}
