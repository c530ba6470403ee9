#include "game/sdk/storage/Calendar.h"

#include <doctest/doctest.h>

#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"

using namespace larkmoor;

namespace {

constexpr int64_t Noon = 1'801'396'800'000, Minute = 60'000, Day = 24 * 60 * Minute, Year = 365 * Day;

// The game as far as its save and its clocks go, from a start to its end.
struct Running {
  World world;
  explicit Running(int64_t computerShows) {
    world.clock.Simulate(computerShows);
    StorageManager::Instance().Init();
    Calendar::Instance().Begin();
  }
  static int64_t Now() { return GameClock().DeviceTime(); }
  static void Play() { HomeSave().unlockNodeCount += 1; }
};

struct NewGame {
  NewGame() {
    Running game(Noon);
    StorageManager::Instance().Clear();
    Running::Play();
    game.world.RunFrame();
  }
};

}  // namespace

TEST_CASE_FIXTURE(NewGame, "a date that lies before the last play is waited for, by a time of the game's own") {
  constexpr int64_t Wrong = Noon - 7 * Year;
  {
    Running game(Wrong);
    CHECK(std::abs(game.Now() - Noon) < Minute);
    CHECK(Calendar::Instance().HasNews());
    Calendar::Instance().Told(false);
  }
  {
    Running game(Wrong + 10 * Minute);
    CHECK(std::abs(game.Now() - Noon - 10 * Minute) < Minute);
    CHECK_FALSE(Calendar::Instance().HasNews());
    game.world.clock.SetDeviceTime(Noon + 5 * Minute);  // it is put right while the game runs
    CHECK(game.Now() == Noon + 5 * Minute);
  }
  CHECK(Running(Noon + Day).Now() == Noon + Day);
  CHECK(Running(Noon + Day - 60 * Minute).Now() == Noon + Day - 60 * Minute);  // a clock that was a little fast
  for (int day = 2; day <= 7; ++day) Running(Noon + day * Day).Play();
  CHECK(Running(Noon + 4 * Day).Now() == Noon + 7 * Day);  // as those three days were no leap
}

TEST_CASE_FIXTURE(NewGame, "an older version's save also knows when it was played") {
  {
    Running game(Noon);
    CommonSave().deviceClock.Clear();
    Running::Play();
  }
  CHECK(std::abs(Running(Noon - 7 * Year).Now() - Noon) < Minute);
}

TEST_CASE_FIXTURE(NewGame, "another save that is chosen under a wrong date isn't taken for a mere look") {
  std::string other;
  {
    Running game(Noon);
    other = StorageManager::Instance().ToJson();
  }
  for (const int64_t day : {1, 2}) Running(Noon + day * Day).Play();
  {
    Running game(Noon + 3 * Day);
    StorageManager::Instance().ReplaceWith(other);
    CommonSave().deviceClock.lastPlay = Noon + 20 * Day;
    EventManager::Trigger(ProfileReplacedEvent{});
  }
  Running game(Noon + 3 * Day);
  CHECK(HomeSave().unlockNodeCount == 1);
}

TEST_CASE_FIXTURE(NewGame, "what was played under a later date stays, and its moments come back once in a month") {
  constexpr int64_t Ahead = 15 * Day;
  {
    Running game(Noon);
    HotelSave().unlimitEnergyEndUTCTimeInSeconds = FromSaved(Noon + 5 * Day);
  }
  {
    Running game(Noon + Ahead);
    Running::Play();
    HotelSave().lastAcceptEnergyTime = game.Now();
    HotelSave().infinityBoosts.Set(1, game.Now() + Day);
    HotelSave().rewardSendCenter.GetOrAdd("prize").dueTime = game.Now() + Day;
    HotelSave().hotelActivityData->runs.GetOrAdd("Activity_feast-9").startTime = game.Now() - Day;
    HotelSave().hotelActivityData->activitySynthesisTask.GetOrAdd("Activity_feast-9").startTime = game.Now();
  }
  {
    Running game(Noon + 120 * Minute);
    CHECK(game.Now() == Noon + 120 * Minute);
    CHECK(HomeSave().unlockNodeCount == 2);
    CHECK(HotelSave().unlimitEnergyEndUTCTimeInSeconds == (Noon + 5 * Day) / 1000);
    CHECK(HotelSave().lastAcceptEnergyTime > Noon);
    CHECK(HotelSave().lastAcceptEnergyTime <= game.Now());
    CHECK(std::abs(HotelSave().infinityBoosts.Get(1) - game.Now() - Day) < Minute);
    CHECK(HotelSave().rewardSendCenter.Find("prize")->dueTime == HotelSave().infinityBoosts.Get(1));
    const auto& feasts = HotelSave().hotelActivityData->activitySynthesisTask;
    CHECK(feasts.Find("Activity_feast-9")->startTime == Noon + Ahead);  // which has yet to come
  }
  { Running(Noon + 2 * Ahead).Play(); }
  CHECK(Running(Noon + Day).Now() >= Noon + 2 * Ahead);
  CHECK(Running(Noon + 40 * Day).Now() == Noon + 40 * Day);
}

TEST_CASE_FIXTURE(NewGame, "a save that was made under a wrong date comes to the present when the player says so") {
  {
    Running game(Noon);
    HotelSave().lastAcceptEnergyTime = Noon;
  }
  {
    Running game(Noon - Year);
    REQUIRE(Calendar::Instance().HasNews());
    Calendar::Instance().Told(true);
    CHECK(Calendar::Instance().Settle());
    CHECK(game.Now() == Noon - Year);
    CHECK(std::abs(HotelSave().lastAcceptEnergyTime - game.Now()) < Minute);
    Running::Play();
  }
  Running again(Noon - Year - 2 * Day);
  Calendar::Instance().Told(true);
  CHECK_FALSE(Calendar::Instance().Settle());  // or there would be two days to gain, again and again
}

TEST_CASE_FIXTURE(NewGame, "a server whose clock was wrong for a while has done nothing") {
  const auto hear = [](int64_t time) { APIManager::Instance().SaveServerTime(time); };
  {
    Running game(Noon);
    hear(Noon);
    Running::Play();
  }
  {
    Running game(Noon + Day);
    hear(Noon + 7 * Year);
    HotelSave().lastAcceptEnergyTime = APIManager::Instance().GetServerTime();
    CommonSave().locale = "zh";
  }
  Running game(Noon + 2 * Day);
  hear(Noon + 2 * Day);
  CHECK(Calendar::Instance().Settle());
  CHECK(HotelSave().lastAcceptEnergyTime == 0);
  CHECK(CommonSave().locale == "zh");
  CHECK(APIManager::Instance().GetServerTime() == Noon + 2 * Day);
  CHECK(game.Now() == Noon + 2 * Day);
}
