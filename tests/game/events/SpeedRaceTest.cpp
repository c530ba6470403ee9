#include <doctest/doctest.h>

#include "game/events/speed_race/Race.h"
#include "game/events/speed_race/SpeedRaceActivityModel.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/storage/StorageSpeedRaceActivity.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

namespace {

struct Driver : EventPlayer {
  StorageSpeedRaceActivity run;
  Race race{run};

  int PlaceOf(int racer) const {
    for (const auto& each : race.Racers()) {
      if (each.id == racer) return each.place;
    }
    return 0;
  }
};

}  // namespace

TEST_CASE_FIXTURE(Driver, "of racers with as many levels, who was first there stands first") {
  race.Begin();
  CHECK(PlaceOf(Race::Player) == 5);
  race.SetDone(3, 2);
  race.SetDone(Race::Player, 2);
  race.SetDone(1, 2);
  CHECK(PlaceOf(3) == 1);
  CHECK(PlaceOf(Race::Player) == 2);
  CHECK(PlaceOf(1) == 3);
  CHECK(PlaceOf(2) == 4);

  race.SetDone(Race::Player, 5);
  race.SetDone(3, 5);
  CHECK_FALSE(race.PassLevel());
  CHECK(PlaceOf(Race::Player) == 1);
  CHECK(HotelSave().racePlayerLastRank == 1);
  race.Begin();  // it goes on
  CHECK(race.Racers().back().done == 5);
}

TEST_CASE_FIXTURE(Driver,
                  "a player who passes a level every five minutes comes in first or second, and an idle one last") {
  constexpr int Races = 60, Step = 5;
  int podium = 0;
  for (int i = 0; i < Races; ++i) {
    for (const bool idle : {true, false}) {
      run.Clear();
      HotelSave().raceWin1stCount = HotelSave().raceCombowWinCount = 0;
      race.Begin();
      for (int second = Step; second <= 2 * 3600; second += Step) {
        race.Play(Step);
        if (!idle && second % 300 == 0) race.PassLevel();
      }
      if (idle) CHECK(PlaceOf(Race::Player) == 5);
      podium += !idle && PlaceOf(Race::Player) <= 2;
    }
  }
  CHECK(podium >= Races * 0.7);
}

TEST_CASE_FIXTURE(Driver, "a race begins with its event, also one that arrives open, and pays once") {
  SpeedRaceActivityModel& model = SpeedRaceActivityModel::Instance();
  Announce({RunOf("OPS_EVENT_TYPE_SPEEDRACE", -1, 5 * Day, 5 * Day)});
  model.OnUpdate();
  CHECK(model.Racers().size() == 5);
  CHECK_FALSE(model.CheckCanFinishActivity());

  for (const int64_t left : {8 * Minute, 2 * Hour}) {  // it invites only if there is time for five levels
    At(5 * Day - left);
    CHECK(model.TryPopLoginUI() == (left > Hour));
  }
  model.SetDone(Race::Player, 5);
  CHECK(model.CheckCanFinishActivity());
  model.FinishActivity();
  CHECK(Diamonds() == 20);
  CHECK(model.FinishActivity().empty());
  CHECK(Diamonds() == 20);
}

TEST_CASE_FIXTURE(Driver, "who wins a race, but doesn't come home before its end, gets the prize later") {
  SpeedRaceActivityModel& model = SpeedRaceActivityModel::Instance();
  Announce({RunOf("OPS_EVENT_TYPE_SPEEDRACE", -1, 5 * Day, 5 * Day)});
  model.OnUpdate();
  model.SetDone(Race::Player, 5);
  At(5 * Day + Minute);
  CHECK(model.FinishActivity().empty());
  REQUIRE(RewardSendCenter::Instance().PickDue());
  RewardSendCenter::Instance().GetReward();
  CHECK(Diamonds() == 20);
}
