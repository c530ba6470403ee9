#include <doctest/doctest.h>

#include <map>

#include "game/core/GameEventDispatcher.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/cooking/MarchCooking2022Model.h"
#include "game/events/egg_hunt/EasterTaskManager.h"
#include "game/events/feast/SynthesisTaskModel.h"
#include "game/events/seasons/EasterActivitModel.h"
#include "game/events/speed_race/SpeedRaceActivityModel.h"
#include "game/events/star_cup/RankListModel.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/orders/TaskManager.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/storage/StorageBattlePassActivity.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageSpeedRaceActivity.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

namespace {

const struct {
  std::string type;
  void (*win)();
  bool (*claim)();
} Events[] = {
    {"OPS_EVENT_TYPE_BATTLE_PASS", [] { BattlePassActivityModel::Instance().AddCoin(600); },
     [] { return !BattlePassActivityModel::Instance().ClaimRewards(1, false).empty(); }},
    {"OPS_EVENT_TYPE_EVENTAPRILEASTER2022", [] { EasterTaskManager::Instance().DebugSetEasterTaskCount(3); },
     [] { return EasterTaskManager::Instance().GetTaskProgressAwards(3).has_value(); }},
    {"OPS_EVENT_TYPE_SYNTHESISTASK",
     [] {
       for (int i = 0; i < 20; ++i) MergeEvent::Raise(MergeEvent::MERGED, 30101);
       SynthesisTaskModel::Instance().Serve();
     },
     [] { return SynthesisTaskModel::Instance().IsRewardWaiting(); }},
    {"OPS_EVENT_TYPE_MARCHCOOKING2022", [] { MarchCooking2022::Model::Instance().AddPoints(60); },
     [] { return MarchCooking2022::Model::Instance().OpenChest({}); }},
    {"OPS_EVENT_TYPE_SPEEDRACE",
     [] {
       SpeedRaceActivityModel::Instance().OnUpdate();
       SpeedRaceActivityModel::Instance().SetDone(Race::Player, 5);
     },
     [] { return !SpeedRaceActivityModel::Instance().FinishActivity().empty(); }},
    {"OPS_EVENT_TYPE_RANK_LIST",
     [] {
       TaskManager::Instance().Init(1);
       RankListModel::Instance().StarSubActivity();
       GameEventDispatcher::Instance().Dispatch(TaskEvent::ADD_EXPERENCE_COUNT, 5000);
     },
     [] {
       const int before = EventPlayer::Diamonds();
       RankListModel::Instance().FinishSubActivity();
       return EventPlayer::Diamonds() > before;
     }},
};

struct PrizeWinner : EventPlayer {
  EasterActivitModel& easter = EasterActivitModel::Instance();

  ResActivity Begin(const std::string& type, int64_t rewardEnd, int64_t toldAt = 0) {
    At(toldAt);
    StorageManager::Instance().Clear();
    HomeSave().unlockNodeCount = 49;
    ResActivity run = RunOf(type, -1, Day, rewardEnd);
    easter.ActivityId = run.ActivityId;
    easter.Record().valid = 1;
    Start(run);
    return run;
  }
  void Start(const ResActivity& run) {
    schedule.Init();
    Announce({run});
    easter.UpdateState();
  }
};

std::map<int, int> Owed() {
  std::map<int, int> items;
  for (const auto [id, event] : std::as_const(HotelSave().rewardSendCenter)) {
    for (const OwedPrize& prize : OwedPrize::AllOf(id))
      for (const auto [item, count] : prize.ItemsIfLate()) items[item] += count;
  }
  return items;
}

// In one sum for each event, and the feast's under another name.
void OweAsOlderVersions() {
  auto& book = HotelSave().rewardSendCenter;
  std::vector<std::string> ids;
  for (const auto [id, event] : std::as_const(book)) ids.push_back(id);
  for (const std::string& id : ids) {
    const std::string type = book.Find(id)->eventType;
    const OwedPrize sum{type == "OPS_EVENT_TYPE_SYNTHESISTASK" ? "Activity_" + id : id, type};
    const std::vector<OwedPrize> prizes = OwedPrize::AllOf(id);
    Rewards::Items items;
    for (const OwedPrize& prize : prizes) std::ranges::copy(prize.ItemsIfLate(), std::back_inserter(items));
    book.Remove(id);
    sum.Add(items, {});
    book.Find(sum.id)->biReason = "ITEM_CHANGE_REASON_REWARD_CENTER";
  }
}

}  // namespace

TEST_CASE_FIXTURE(PrizeWinner, "an update loses and doubles nothing that an event owes, whenever it comes") {
  for (const auto& event : Events) {
    CAPTURE(event.type);
    for (const int64_t time : {Hour, 4 * Day, 7 * Day}) {
      CAPTURE(time);
      const ResActivity run = Begin(event.type, 6 * Day);
      event.win();
      const auto owed = Owed();
      CHECK_FALSE(owed.empty());
      OweAsOlderVersions();
      At(time);
      Start(run);
      CHECK(Owed() == owed);
    }
  }
}

TEST_CASE_FIXTURE(PrizeWinner,
                  "a prize that came late has been claimed, also if the run is lengthened and renumbered") {
  for (const auto& event : Events) {
    CAPTURE(event.type);
    for (const bool late : {false, true}) {
      ResActivity run = Begin(event.type, Day);
      event.win();
      At(Day + Minute);
      int paid = 0;
      for (; late && RewardSendCenter::Instance().PickDue(); ++paid) RewardSendCenter::Instance().GetReward();
      CHECK((paid > 0) == late);

      run.ActivityId += "2";
      run.EndTime = run.RewardEndTime = uint64_t(Sunday + 2 * Day);
      Announce({run});
      EasterActivitModel::Instance().UpdateState();
      CHECK(event.claim() != late);
      CHECK_FALSE(RewardSendCenter::Instance().PickDue());
    }
  }
}

TEST_CASE_FIXTURE(PrizeWinner, "a run that is lengthened by just its reward days delays what it owes only once") {
  const auto& book = HotelSave().rewardSendCenter;
  for (const auto& event : Events) {
    CAPTURE(event.type);
    ResActivity run = Begin(event.type, 2 * Day);
    event.win();
    std::map<std::string, int64_t> due;
    for (const auto [id, owed] : book) due[id] = owed.dueTime;
    run.EndTime += Day;
    run.RewardEndTime += Day;
    Announce({run});
    for (const auto [id, owed] : book) CHECK(owed.dueTime <= due[id] + Day);
  }
}

TEST_CASE_FIXTURE(EventPlayer, "the records of the last runs stay, whatever the date") {
  const auto& records = HotelSave().hotelActivityData->activitySpeedRace;
  for (int week = 0; week < 8; ++week) {
    At(week * 7 * Day);
    ResActivity run = RunOf("OPS_EVENT_TYPE_SPEEDRACE", week * 7 * Day - 1, (week * 7 + 5) * Day, (week * 7 + 5) * Day);
    run.ActivityId = std::to_string(week);
    Announce({run});
    SpeedRaceActivityModel::Instance().OnUpdate();
    CHECK(records.Has("Activity_" + run.ActivityId));
    CHECK(records.Count() <= 4);
  }
  CHECK(records.Count() == 4);

  const int64_t today = 7 * 7 * Day;
  for (const int64_t date : {today + 400 * Day, today}) {  // a look at another date
    At(date);
    ResActivity run = RunOf("OPS_EVENT_TYPE_SPEEDRACE", date - 1, date + 5 * Day, date + 5 * Day);
    run.ActivityId = std::to_string(date);
    Announce({run});
    SpeedRaceActivityModel::Instance().OnUpdate();
  }
  CHECK(SpeedRaceActivityModel::Instance().StorageKey() == "Activity_7");
}

TEST_CASE_FIXTURE(PrizeWinner, "a run goes on to its end, whatever day its row begins on from now on") {
  for (const int64_t start : {-3 * Day, Hour, Day}) {
    for (const bool renumbered : {true, false}) {
      CAPTURE(start);
      CAPTURE(renumbered);
      const ResActivity run = Begin("OPS_EVENT_TYPE_BATTLE_PASS", 2 * Day);
      ResActivity moved = RunOf(run.ActivityType, start, start + 5 * Day, start + 6 * Day);
      if (renumbered) moved.ActivityId = run.ActivityType + "-0";
      Start(moved);
      CHECK(easter.ActivityId == run.ActivityId);
      CHECK(easter.IsActivityOpened());
      At(2 * Day);
      Start(moved);
      CHECK(easter.ActivityId == moved.ActivityId);
    }
  }
}

TEST_CASE_FIXTURE(
    PrizeWinner, "a run that begins while no schedule comes goes on to its end, also after a look under a wrong date") {
  for (const auto& event : Events) {
    CAPTURE(event.type);
    ResActivity run = Begin(event.type, 2 * Day, -Hour);
    At(Hour);
    Run(0.1f);
    event.win();
    At(-Hour);
    Start(run);
    At(Day - Minute);  // a cup is over by now
    for (uint64_t* time : {&run.StartTime, &run.EndTime, &run.RewardEndTime}) *time += uint64_t(Day);
    Start(run);
    CHECK(event.claim());
  }
}

TEST_CASE_FIXTURE(PrizeWinner, "a run that is put off before it begins doesn't begin on its old day") {
  ResActivity run = RunOf("OPS_EVENT_TYPE_BATTLE_PASS", Day, 5 * Day, 6 * Day);
  Start(run);
  easter.Record().valid = 1;
  At(2 * Day);  // nobody has played meanwhile
  for (uint64_t* time : {&run.StartTime, &run.EndTime, &run.RewardEndTime}) *time += uint64_t(2 * Day);
  Start(run);
  CHECK_FALSE(easter.IsActivityOpened());
  At(3 * Day + Hour);
  easter.UpdateState();
  CHECK(easter.IsActivityOpened());
}
