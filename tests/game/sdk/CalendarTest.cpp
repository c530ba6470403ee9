#include "game/sdk/storage/Calendar.h"

#include <doctest/doctest.h>

#include <random>

#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/SaveFile.h"
#include "game/sdk/storage/SaveTree.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/sdk/storage/StorageMarchCooking2022.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/sdk/storage/StorageRewardSendCenter.h"

using namespace larkmoor;

namespace {

constexpr int64_t Noon = 1'801'396'800'000, Minute = 60'000, Day = 24 * 60 * Minute, Year = 365 * Day;
constexpr int64_t Closed = 90 * Minute;  // counts for it if the clock went back meanwhile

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
    EventManager::Trigger(ProfileReplacedEvent{});
    Running::Play();
    game.world.RunFrame();
  }
};

}  // namespace

TEST_CASE_FIXTURE(NewGame, "a date that lies before the last play is waited for, by a time of the game's own") {
  constexpr int64_t Wrong = Noon - 7 * Year;
  {
    Running game(Wrong);
    CHECK(std::abs(game.Now() - Noon - Closed) < Minute);
    CHECK(Calendar::Instance().HasNews());
    CHECK_FALSE(Calendar::Instance().DateMayBeRight());  // there was no such game then
    Calendar::Instance().Told();
  }
  {
    Running game(Wrong + 10 * Minute);
    CHECK(std::abs(game.Now() - Noon - Closed - 10 * Minute) < Minute);
    CHECK_FALSE(Calendar::Instance().HasNews());
    game.world.clock.SetDeviceTime(Noon + 15 * Minute);  // it is put right while the game runs
    CHECK(game.Now() == Noon + 15 * Minute);
  }
  CHECK(Running(Noon + Day).Now() == Noon + Day);
  CHECK(Running(Noon + Day - 60 * Minute).Now() == Noon + Day - 60 * Minute);  // a clock that was a little fast
  for (int day = 2; day <= 7; ++day) Running(Noon + day * Day).Play();
  CHECK(Running(Noon + 4 * Day).Now() == Noon + 7 * Day + Closed);  // as those three days were no leap
}

TEST_CASE_FIXTURE(NewGame, "an older version's save also knows when it was played") {
  {
    Running game(Noon);
    CommonSave().deviceClock.Clear();
    Running::Play();
  }
  CHECK(std::abs(Running(Noon - 7 * Year).Now() - Noon - Closed) < Minute);
}

TEST_CASE_FIXTURE(NewGame, "what was played with an older version stays, though that didn't count it") {
  Running(Noon + 5 * Day).Play();
  for (const char* file : {"save", "save.earlier-1"}) {
    SaveFile save(Device::DataFolder() / file);
    SaveTree tree;
    SaveVersions versions;
    save.Read(tree, versions);
    tree.StorageCommon.plays = 0;
    tree.StorageCommon.lastPlays.Clear();
    save.Write(tree, versions);
    REQUIRE(save.Wait());
  }
  Running game(Noon + 120 * Minute);
  CHECK(HomeSave().unlockNodeCount == 2);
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

TEST_CASE_FIXTURE(NewGame, "what is paid for stays so when a computer with a wrong date takes over the hotel") {
  std::string hotel;
  {
    Running game(Noon);
    APIManager::Instance().SaveServerTime(Noon);
    HotelSave().unlimitEnergyEndUTCTimeInSeconds = FromSaved(Noon + 5 * Day);
    hotel = StorageManager::Instance().ToJson();
    StorageManager::Instance().Clear();  // the other computer's game is new
  }
  { Running(Noon - 20 * Day).world.RunFrame(); }
  Running game(Noon - 20 * Day + Minute);
  StorageManager::Instance().ReplaceWith(hotel);
  EventManager::Trigger(ProfileReplacedEvent{});
  game.world.RunFrame();
  CHECK(Calendar::Instance().Settle());
  CHECK(HotelSave().unlimitEnergyEndUTCTimeInSeconds == (Noon + 5 * Day) / 1000);
}

TEST_CASE_FIXTURE(NewGame,
                  "what was played under a later date stays, and its moments come back at the second right one") {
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
    auto& feast = HotelSave().hotelActivityData->runs.GetOrAdd("Activity_feast-9");
    feast.id = "feast-9";
    feast.startTime = game.Now() - Day;
    HotelSave().hotelActivityData->activitySynthesisTask.GetOrAdd("Activity_feast-9").startTime = game.Now();
    for (const char* owed : {"prize", "feast-9", "feast-9-chests"})
      HotelSave().rewardSendCenter.GetOrAdd(owed).dueTime = game.Now() + Day;
  }
  {
    Running game(Noon + 120 * Minute);
    CHECK(std::abs(game.Now() - Noon - Ahead - Closed) < Minute);
    CHECK(Calendar::Instance().DateMayBeRight());
  }
  {
    Running game(Noon + 120 * Minute);
    CHECK(game.Now() == Noon + 120 * Minute);
    CHECK(HomeSave().unlockNodeCount == 2);
    CHECK(HotelSave().unlimitEnergyEndUTCTimeInSeconds == (Noon + 5 * Day) / 1000);
    CHECK(HotelSave().lastAcceptEnergyTime > Noon);
    CHECK(HotelSave().lastAcceptEnergyTime <= game.Now());
    CHECK(std::abs(HotelSave().infinityBoosts.Get(1) - game.Now() - Day + Closed) < Minute);
    CHECK(HotelSave().rewardSendCenter.Find("prize")->dueTime == HotelSave().infinityBoosts.Get(1));
    const auto& feasts = HotelSave().hotelActivityData->activitySynthesisTask;
    CHECK(feasts.Find("Activity_feast-9")->startTime == Noon + Ahead);  // which has yet to come
    for (const char* owed : {"feast-9", "feast-9-chests"})
      CHECK(HotelSave().rewardSendCenter.Find(owed)->dueTime == Noon + Ahead + Day);
  }
  { Running(Noon + 2 * Ahead).Play(); }
  for (const int day : {1, 2}) CHECK((Running(Noon + day * Day).Now() == Noon + day * Day) == (day == 2));
}

TEST_CASE_FIXTURE(NewGame, "nor is what an older version has played then, which counted no plays") {
  {
    Running game(Noon + 15 * Day);
    Running::Play();
  }
  for (const char* name : {"save", "save.earlier-1"}) {
    SaveTree save;
    SaveVersions versions;
    SaveFile file(Device::DataFolder() / name);
    file.Read(save, versions);
    save.StorageCommon.plays = 0;
    file.Write(save, versions);
    REQUIRE(file.Wait());
  }
  Running game(Noon + Day);
  CHECK(HomeSave().unlockNodeCount == 2);
}

TEST_CASE("whatever was played under a later date isn't taken for a mere look") {
  using Count = Saved<int32_t>& (*)();
  static const auto events = []() -> auto& { return *HotelSave().hotelActivityData; };
  const Count deeds[] = {
      []() -> auto& { return events().activityBoard.GetOrAdd("hunt").mergeCount; },
      []() -> auto& { return events().activityBoard.GetOrAdd("hunt").finishTaskCount; },
      []() -> auto& { return events().activityMarchCooking2022.GetOrAdd("cook-off").rankData.playerScore; },
  };
  for (const Count count : deeds) {
    NewGame();
    {
      Running game(Noon + 5 * Day);
      count() = 1;
    }
    Running game(Noon + 120 * Minute);
    CHECK(count() == 1);
  }
}

TEST_CASE_FIXTURE(NewGame, "what was played counts, even if as much was forgotten with the records of old events") {
  const auto boards = []() -> auto& { return HotelSave().hotelActivityData->activityBoard; };
  const auto visit = [&](int day, int plays) {
    Running game(Noon + day * Day);
    boards().Remove("hunt");
    StorageManager::Instance().SaveToLocal();
    HomeSave().unlockNodeCount += plays;
  };
  {
    Running game(Noon);
    boards().GetOrAdd("hunt").mergeCount = 5;
  }
  visit(5, 0);
  {
    Running game(Noon + 120 * Minute);
    CHECK(boards().Has("hunt"));
  }
  visit(10, 5);
  Running game(Noon + 240 * Minute);
  CHECK(HomeSave().unlockNodeCount == 6);
}

TEST_CASE_FIXTURE(NewGame, "a date that two visits have shown is believed, and given up with what it has moved") {
  const auto left = [] { return HotelSave().unlimitEnergyEndUTCTimeInSeconds * 1000 - Running::Now(); };
  {
    Running game(Noon);
    HotelSave().unlimitEnergyEndUTCTimeInSeconds = FromSaved(Noon + 5 * Day);
  }
  for (const int64_t visit : {Noon - 20 * Day, Noon - 19 * Day, Noon + Day}) {
    Running game(visit);
    CHECK((game.Now() == visit) == (visit != Noon - 20 * Day));
    CHECK(left() > 5 * Day / 2);
    if (visit > Noon) CHECK(game.Now() - HotelSave().lastAcceptEnergyTime >= Day);  // there are new gifts today
    HotelSave().lastAcceptEnergyTime = game.Now();
    Running::Play();
  }
}

// More of them, with the real game: tools/dates
TEST_CASE("whatever dates six visits have shown, time runs on, and with the second at the right one all is right") {
  for (unsigned seed = 1; seed <= 20; ++seed) {
    CAPTURE(seed);
    std::mt19937 random(seed);
    const int64_t pause = seed % 2 == 0 ? Day / 2 : 10 * Day;
    NewGame();
    for (int visit = 0; visit <= 8; ++visit) {
      const int64_t now = Noon + visit * pause, off = int64_t(random() % (8 * 365)) * Day - 7 * Year;
      Running game(visit == 0 || visit > 6 ? now : now + off);
      auto& paid = HotelSave().unlimitEnergyEndUTCTimeInSeconds;
      auto& spent = HotelSave().lastAcceptEnergyTime;
      if (visit == 0) paid = FromSaved(Noon + 8 * pause + 16 * Day);
      if (visit > 0 && pause > Day) CHECK(game.Now() - int64_t(spent) >= Closed);
      spent = game.Now();
      if (random() % 2 == 0) Running::Play();
      if (visit < 8) continue;
      CHECK(std::abs(game.Now() - now) < 3 * Day / 2);
      CHECK(paid * 1000 - game.Now() > 14 * Day);
    }
  }
}

TEST_CASE_FIXTURE(NewGame, "a server that was wrong for long is right as soon as it agrees with the computer") {
  const auto playAt = [](int day, int serverAhead) {
    Running game(Noon + day * Day);
    APIManager::Instance().SaveServerTime(Noon + (day + serverAhead) * Day);
    Calendar::Instance().Settle();
    Running::Play();
    return APIManager::Instance().GetServerTime();
  };
  for (int day = 1; day <= 11; ++day) playAt(day, 400);
  CHECK(playAt(12, 0) == Noon + 12 * Day);
}

TEST_CASE_FIXTURE(NewGame, "a server whose clock was wrong for a while has done nothing") {
  const auto hear = [](int64_t time) { APIManager::Instance().SaveServerTime(time); };
  {
    Running game(Noon);
    hear(Noon);
    HotelSave().fashionData.fashions.Add().id = 102;
    Running::Play();
  }
  {
    Running game(Noon + Day);
    hear(Noon + 7 * Year);
    HotelSave().lastAcceptEnergyTime = APIManager::Instance().GetServerTime();
    CommonSave().locale = "zh";
    CommonSave().facebookId = "her account";
    HotelSave().rankListShareData.name = "Ada";
    HotelSave().fashionData.avatar0 = 102;
  }
  Running game(Noon + 2 * Day);
  hear(Noon + 2 * Day);
  CHECK(Calendar::Instance().Settle());
  CHECK(HotelSave().lastAcceptEnergyTime == 0);
  CHECK(CommonSave().locale == "zh");
  CHECK(CommonSave().facebookId == "her account");
  CHECK(HotelSave().rankListShareData.name == "Ada");
  CHECK(HotelSave().fashionData.avatar0 == 102);
  CHECK(APIManager::Instance().GetServerTime() == Noon + 2 * Day);
  CHECK(game.Now() == Noon + 2 * Day);
}
