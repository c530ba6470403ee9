#include <doctest/doctest.h>

#include "game/config/MapTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/hotel/upgrades/UpgradeAttributes.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "tests/game/hotel/InTheHotel.h"

using namespace larkmoor;

namespace {

constexpr int CocoaMachine = 1121, Cocoa = 1201, Attic = 1114;

struct Upgrading : InTheHotel {
  HotelCoinModel& coins = HotelCoinModel::Instance();
  Upgrading() {
    hotel.DisposeModel();
    hotel.EnterMap(11);
    coins.SetCoin(100000);
    HotelDiamondModel::Instance().SetDiamondNumber(1000);
  }
  HotelUpgradeModel& Model() const { return *hotel.UpgradeModel; }
  // The first one comes at once; those after it take their time.
  void TakeFirstUpgrade(int id) const {
    REQUIRE(Model().StartUpgrade(id));
    REQUIRE(Model().SpeedUp(id));
  }
  void Pass(int64_t seconds) {
    app.world.clock.SetDeviceTime(GameClock().DeviceTime() + seconds * 1000);
    Run(0.05f);
  }
};

}  // namespace

TEST_CASE("an upgrade is paid once, and comes after its time") {
  Upgrading game;
  game.TakeFirstUpgrade(CocoaMachine);
  const HotelUpgradeConfig& row = *game.Model().GetConfigByID(CocoaMachine);
  const int price = game.Model().GetItemPrice(Cocoa).front();
  game.coins.SetCoin(row.Coins - 1);
  CHECK_FALSE(game.Model().StartUpgrade(CocoaMachine));
  game.coins.SetCoin(row.Coins * 2);
  CHECK(game.Model().StartUpgrade(CocoaMachine));
  CHECK_FALSE(game.Model().StartUpgrade(CocoaMachine));
  CHECK(game.coins.CoinNumber() == row.Coins);

  game.Pass(int64_t(row.DeliveryTime) - 2);
  CHECK(game.Model().LevelOf(CocoaMachine) == 1);
  game.hotel.DisposeModel();  // as after a restart
  game.hotel.EnterMap(11);
  game.Pass(2);
  CHECK(game.Model().LevelOf(CocoaMachine) == 2);
  CHECK(game.Model().LstUpgradeOK == std::vector{CocoaMachine});
  CHECK(game.Model().GetItemPrice(Cocoa).front() > price);

  // Too late for these.
  CHECK_FALSE(game.Model().SpeedUp(CocoaMachine));
  CHECK_FALSE(game.Model().AfterWatchVideo(CocoaMachine));
  game.Run(1);
  CHECK(game.Model().LevelOf(CocoaMachine) == 2);
}

TEST_CASE("however far the levels go, every third one offers an upgrade") {
  Upgrading game;
  int offers = 0;
  for (int number = 31; number <= 60; ++number) {
    game.hotel.CurLevelId = 11000 + number;
    game.Model().CheckUpgradeRecommendUpgradeID();
    offers += game.Model().NeedRecommend;
  }
  CHECK(offers == 10);
}

TEST_CASE("a delivery waits for the end of a level, and a video brings it") {
  Upgrading game;
  game.TakeFirstUpgrade(CocoaMachine);
  REQUIRE(game.Model().StartUpgrade(CocoaMachine));
  const auto time = int64_t(game.Model().GetConfigByID(CocoaMachine)->DeliveryTime);
  SUBCASE("level") {
    game.hotel.IsInTheGame = true;
    game.Pass(time + 5);
    CHECK(game.Model().LevelOf(CocoaMachine) == 1);
    game.hotel.IsInTheGame = false;
    game.Run(0.05f);
  }
  SUBCASE("video") {
    CHECK(game.Model().AfterWatchVideo(CocoaMachine));
    game.Run(0.05f);
  }
  CHECK(game.Model().LevelOf(CocoaMachine) == 2);
}

TEST_CASE("following the recommendations upgrades all that is open to its best") {
  Upgrading game;
  HotelUpgradeModel& model = game.Model();
  CHECK(model.GetRecommendID() == CocoaMachine);
  const auto follow = [&] {
    for (int id; (id = model.GetRecommendID()) >= 0;) {
      REQUIRE(model.StartUpgrade(id));
      CHECK(model.GetRecommendID() != id);  // while it is on its way
      model.SpeedUp(id);
    }
  };
  follow();
  CHECK(model.IsMaxLevel(CocoaMachine));
  CHECK_FALSE(model.StartUpgrade(CocoaMachine));
  CHECK(model.GetNextConfigByID(CocoaMachine) == model.GetMaxConfig(CocoaMachine));
  CHECK_FALSE(model.StartUpgrade(Attic));

  HomeSave().unlockNodeCount = model.GetConfigByID(Attic)->UnlockLevelId;
  CHECK_FALSE(model.IsUnlock(Attic));
  EventDispatcher::DispatchEvent(Events::HOTEL_LEVEL_PASS, 11002);
  game.Run(0.05f);
  CHECK(model.GetRecommendID() == Attic);
  follow();
  CHECK(model.IsMaxLevel(Attic));
}

TEST_CASE("every upgrade on offer tells of something that it improves") {
  Upgrading game;
  for (const int map : {11, 12, 21}) {
    game.hotel.EnterMap(map);
    const HotelWorldConfig& world = *HotelUtils::GetWorldCfg(game.hotel.CurWorldId());
    REQUIRE(game.Model().GetUpgradeLstByID(map == 11 ? CocoaMachine : map == 12 ? 1321 : 2121));
    for (const int id : ListedFacilities(game.Model())) {
      CAPTURE(id);
      const auto attributes = AttributesOf(game.Model(), id, world);
      CHECK(std::ranges::any_of(attributes, [](const UpgradeAttribute& one) { return one.next != one.now; }));
    }
  }
}

TEST_CASE("every upgrade changes in the level what its window promises") {
  struct Work : HotelBaseComponent {  // how long it takes isn't for others to see
    static float SecondsOf(const HotelBaseComponent& facility) { return (facility.*&Work::TimeCost)(); }
  };
  const auto isCouples = [](const HotelBaseComponent& facility) {
    const SpecialServiceType service = HotelServiceData::Of(facility.ID()).ServiceType();
    return service == SpecialServiceType::MusicalShow || service == SpecialServiceType::Photograph;
  };
  using Facility = const HotelBaseComponent&;
  Upgrading game;
  const auto row = [&](Facility facility) { return game.Model().GetConfig(facility.ID(), facility.Level()); };
  const std::map<std::string, std::function<float(Facility)>> Readings = {
      {"UI_attribute_produce_time", Work::SecondsOf},
      {"UI_attribute_clean_time", [](Facility it) { return it.Output().front().upgradeCfg->TimeClean; }},
      {"UI_attribute_patience", &HotelBaseComponent::Patience},
      {"UI_attribute_price",
       [&](Facility it) {
         if (it.HandsOut()) return float(Bill::ForItem({}, it.Output().front()).prices[0]);
         return float((isCouples(it) ? game.Model().GetItemPrice(it.ID()) : Bill::At({}, it).prices)[0]);
       }},
      {"UI_attribute_checkin_price", [&](Facility it) { return row(it)->Cost1[0]; }},
      {"UI_attribute_checkout_price", [&](Facility it) { return row(it)->Cost2[0]; }},
      {"UI_attribute_slot", &HotelBaseComponent::Slots},
      {"UI_attribute_time", &HotelBaseComponent::TimeLast},
      {"UI_attribute_count",
       [&](Facility it) {
         return std::ranges::count_if(game.Scene().HotelComponents,
                                      [&](auto& other) { return other->ID() == it.ID() && other->IsUnlock(); });
       }},
      {"UI_attribute_love", [&](Facility it) { return game.Model().GetLoveValue(it.ID()); }},
  };
  HomeSave().unlockNodeCount = 10;
  game.hotel.DisposeModel();
  for (const int map : {11, 12, 21}) {
    for (const int id : (game.hotel.EnterMap(map), ListedFacilities(game.Model()))) {
      game.coins.SetCoin(1'000'000);
      HotelDiamondModel::Instance().SetDiamondNumber(1000);
      const auto facility = game.Scene().GetComponentByToolID(id);
      while (!game.Model().IsMaxLevel(id)) {
        INFO("facility ", id, " at level ", game.Model().LevelOf(id));
        const auto promises = AttributesOf(game.Model(), id, *HotelUtils::GetWorldCfg(game.hotel.CurWorldId()));
        std::vector<float> before;
        for (const UpgradeAttribute& promise : promises) before.push_back(Readings.at(promise.name)(*facility));
        REQUIRE(game.Model().StartUpgrade(id));
        REQUIRE(game.Model().SpeedUp(id));
        for (const auto& each : game.Scene().HotelComponents) each->Reset();
        for (size_t i = 0; i < promises.size(); ++i) {
          CAPTURE(promises[i].name);
          const float gained = Readings.at(promises[i].name)(*facility) - before[i];
          CHECK(gained == doctest::Approx(promises[i].next - promises[i].now));
        }
      }
    }
  }
}

TEST_CASE("a dish costs what its ingredient costs, too") {
  constexpr int Cheese = 2203, Fondue = 2204;
  Upgrading game;
  game.hotel.EnterMap(21);
  const HotelUpgradeModel& model = game.Model();
  CHECK(model.GetItemPrice(Fondue)[1] == model.GetConfigByID(Fondue)->Cost[1] + model.GetItemPrice(Cheese)[1]);
}
