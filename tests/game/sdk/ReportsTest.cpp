#include <doctest/doctest.h>

#include <thread>

#include "engine/core/Log.h"
#include "game/sdk/analytics/BIDataCollectManager.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/analytics/BiEventCommon.h"
#include "game/sdk/analytics/BiEventLarkmoor.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/plugins/SDK.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/wallet/HotelDiamondModel.h"

using namespace larkmoor;

namespace {

// Reads back what enters the queue.
struct Reports {
  World world;
  Ref<SceneObject> ear = SceneObject::Create("ear");
  std::vector<BiEventLarkmoor::Payload> game;
  std::vector<std::string> services;  // as bytes
  Log::Sink log = Log::SetSink([](LogLevel, std::string_view) {});

  Reports() {
    world.clock.Simulate(1'800'000'000'000);
    BIManager::Entered().Add(ear.Get(), [this](std::string_view type, std::string_view bytes) {
      if (type == "BiEventCommon") return void(services.emplace_back(bytes));
      REQUIRE(FromWire(game.emplace_back(), bytes));
    });
  }
  ~Reports() { Log::SetSink(log); }

  static void ReadSave() {
    StorageManager::Instance().Init();
    StorageManager::Instance().Clear();
  }
  void Run(float seconds) {
    for (int i = 0; i < seconds * 60; ++i) world.RunFrame();
  }
  template <class Event>
  const Event& Last() {
    REQUIRE((!game.empty() && game.back().Event.Get<Event>()));
    return *game.back().Event.Get<Event>();
  }
  std::vector<GameEventType> Types() {
    std::vector<GameEventType> types;
    for (const auto& report : game) types.push_back(report.Event.Get<BiEventLarkmoor::GameEvent>()->GameEventType);
    return types;
  }
};

}  // namespace

TEST_CASE_FIXTURE(Reports, "reports wait for the save, which knows what has happened for the first time already") {
  for (const auto type :
       {GameEventFteLaunchApp, GameEventFteLobby, GameEventLoading, GameEventFteLaunchApp, GameEventLoading})
    LarkmoorBiManager::SendGameEvent(type);
  Run(0.1f);
  CHECK(game.empty());

  ReadSave();
  HotelSave().fteBiMap.Set(int(GameEventFteLobby), true);
  HotelDiamondModel::Instance().SetDiamondNumber(9);
  Run(0.2f);
  REQUIRE(Types() == std::vector{GameEventFteLaunchApp, GameEventLoading, GameEventLoading});
  CHECK(ToWire(*game[0].Common).empty());  // the player hasn't consented yet
  CHECK(game[1].Common->Diamond == 9);
  CHECK(game[1].Common->CurrentRoomId == 1);
}

TEST_CASE_FIXTURE(Reports, "reports of items, merges and rooms say what happened") {
  using namespace BiEventLarkmoor;
  ReadSave();
  LarkmoorBiManager::SendItemChangeEvent("Diamond", -5, 2, {ItemChangeReason::BuyBag, {{"slot", 4}, {"free", false}}});
  CHECK(Last<ItemChange>().Item == "ITEM_DIAMOND");
  CHECK(Last<ItemChange>().Amount == -5);
  CHECK(Last<ItemChange>().Extras == TextMap{{"free", "False"}, {"slot", "4"}});

  LarkmoorBiManager::SendMergeEvent({.type = MergeEventSplit, .a = {101, 3}});
  CHECK(Last<MergeEvent>().ItemAId == "101");
  CHECK(Last<MergeEvent>().ItemALevel == 3);
  CHECK(Last<MergeEvent>().Extras.empty());
  LarkmoorBiManager::SendMergeEvent({.extras = {{"count", 2}}});
  CHECK(Last<MergeEvent>().Extras.contains("activity"));

  HomeSave().rooms.GetOrAdd(2).enterTime = 7;
  LarkmoorBiManager::EnterRoom(2, true, 0);
  CHECK(Last<Decoration>().RoomEnterTime == 8);
  LarkmoorBiManager::EnterRoom(2, false, 0);
  CHECK(Last<Decoration>().RoomEnterTime == 1);
}

TEST_CASE_FIXTURE(Reports, "reports and reasons are found by the names that tables give them") {
  using namespace BiEventLarkmoor;
  ReadSave();
  HotelBI::SendBIGameEvent("GAME_EVENT_PASS_ROOM1");
  CHECK(game.empty());
  HotelBI::SendBIGameEvent("game_event_cooking_race_food", {12, ""});
  CHECK(int(Last<GameEvent>().GameEventType) == 160);
  CHECK(Last<GameEvent>().Extras == TextMap{{"data1", "12"}, {"data2", ""}});
  CHECK(int(HotelBI::ParseItemChangeReason("ITEM_CHANGE_REASON_ADS_TASK")) == 43);
  CHECK(int(HotelBI::ParseItemChangeReason("ITEM_CHANGE_REASON_")) == 0);
}

TEST_CASE_FIXTURE(Reports, "reports of the lobby come once, and once a day; play time is saved on leaving") {
  ReadSave();
  auto& counters = BIDataCollectManager::Instance();
  counters.EnterDecoLobby();
  Run(11);
  counters.EnterDecoLobby();
  world.clock.SetDeviceTime(world.clock.DeviceTime() + 86'400'000);
  counters.EnterDecoLobby();
  CHECK(Types() == std::vector{GameEventFteLobby, GameEventEnterMainUi, GameEventEnterMainUi});
  world.Pause(true);
  CHECK(HotelSave().biData.totalLife == 10);
  CHECK(counters.GetTotalLife() == 10);
}

TEST_CASE_FIXTURE(Reports, "reports of the services come from any thread, and errors don't flood them") {
  std::thread([] { BIManager::SendCommonGameEvent(CommonGameEventType::None); }).join();
  CHECK(services.empty());
  world.RunFrame();
  CHECK(services == std::vector{std::string("\x6A\0", 2)});

  services.clear();
  BIManager::SendException(std::runtime_error("lost"), "CSendEvents");
  CHECK(services.empty());
  for (int i = 0; i < 11; ++i) BIManager::SendErrorEvent("Kind", "again");
  CHECK(services.size() == 10);
  Run(10);
  BIManager::SendException(std::runtime_error("lost"), "CLogin");
  CHECK(services.size() == 11);
  SDK::LogMessageReceived("lost", "here\nthere");
  CHECK(services.back().find("\5there") != std::string::npos);  // each line of its own
}
