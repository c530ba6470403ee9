#include "game/events/speed_race/SpeedRaceActivityModel.h"

#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/events/frame/EventProgress.h"
#include "game/events/speed_race/SpeedRaceTables.h"
#include "game/flow/ControlCenterModel.h"
#include "game/hotel/windows/UIScheduleGroup.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Activity.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageSpeedRaceActivity.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

const SpeedRaceConfigManager& Tables() { return SpeedRaceConfigManager::Instance(); }
auto& Runs() { return HotelSave().hotelActivityData->activitySpeedRace; }

int ShowProgress(SceneObject& slot, UIScheduleSource source, int /*levelId*/) {
  SpeedRaceActivityModel& race = SpeedRaceActivityModel::Instance();
  if (!race.IsActivityOpened() || race.Racers().empty() || race.IsFinished()) return 0;
  const int gained = source == UIScheduleSource::LevelResult ? race.TakeNewSteps() : 0;
  return bool(EventProgress::Create(slot, {.icon = "speed_race/icon",
                                           .done = race.Done(),
                                           .total = race.Levels(),
                                           .gained = gained,
                                           .badge = race.Done() > 0 ? "#" + std::to_string(race.Place()) : ""}));
}

}  // namespace

REGISTER(LiveEvent, "OPS_EVENT_TYPE_SPEEDRACE", LiveEvent::Of<SpeedRaceActivityModel>);

void SpeedRaceActivityModel::OnWake() {
  ControlCenterModel::Instance().RegisterSchedule(eSchedule::SpeedRace, ShowProgress);
  EventDispatcher& bus = EventDispatcher::Instance();
  bus.AddEventListener(Events::HOTEL_LEVEL_PASS, this, &SpeedRaceActivityModel::OnLevelPass);
  bus.AddEventListener(Events::UseGameBoost, this, [this] { OnBoost(Race::InLevel); });
  bus.AddEventListener(Events::UseBoost, this, [this] { OnBoost(Race::BeforeLevel); });
  bus.AddEventListener(Events::BuyReviveChance, this, [this] { OnBoost(Race::SecondChance); });
  bus.AddEventListener(Events::UseFreeReviveChance, this, [this] { OnBoost(Race::SecondChance); });
}

void SpeedRaceActivityModel::InitFromServerData(const ResActivity& record) {
  CurrentRun::InitFromServerData(record);
  if (!HasRun()) return;
  SpeedRaceConfigManager::Instance().Use(record.Config);
  OwePrize();
}

StorageSpeedRaceActivity* SpeedRaceActivityModel::Run() const { return HasRun() ? Runs().Find(StorageKey()) : nullptr; }

// The race begins when the event is first seen open. What rivals do is noted every few seconds, and so is the save.
void SpeedRaceActivityModel::OnUpdate() {
  constexpr int Step = 5;
  if (state() != Activity::State::Open) return;
  if (!Run()) {
    Race(RecordIn(Runs())).Begin();
    Saved<int32_t>& races = HotelSave().hotelActivityData->joinSpeedRaceTime;
    HotelBI::SendGameEvent(HotelEventType::GameEventSpeedrunStart, {int(++races), Race::LineUp()});
  }
  for (sincePlayed_ += GameClock().Delta(); sincePlayed_ >= Step; sincePlayed_ -= Step) Race(*Run()).Play(Step);
}

std::vector<Race::Racer> SpeedRaceActivityModel::Racers() const {
  return Run() ? Race(*Run()).Racers() : std::vector<Race::Racer>();
}
int SpeedRaceActivityModel::Levels() const { return Run() ? *Run()->totalCompletcOunt : 0; }
int SpeedRaceActivityModel::Done() const { return Run() ? *Run()->playerCompeleteCount : 0; }
int SpeedRaceActivityModel::Place() const { return Run() ? *Run()->playerRank : 0; }
int SpeedRaceActivityModel::TakeNewSteps() { return std::exchange(newSteps_, 0); }
bool SpeedRaceActivityModel::IsFinished() const { return Run() && Done() >= Levels() && !Prize(); }

void SpeedRaceActivityModel::OnLevelPass() {
  if (state() != Activity::State::Open || !Run()) return;
  newSteps_ = Race(*Run()).PassLevel();
  OwePrize();
}

// It is paid at home. A player who doesn't get there in time finds it later.
void SpeedRaceActivityModel::OwePrize() const {
  const auto* prize = FindRankRewardConfig(Place());
  if (!prize || Done() < Levels() || Run()->finished || Activity::Now() > EndTime()) return;
  Prize().Add(ItemData::Zip(prize->RewardIds, prize->RewardNums),
              {EndTime() + Activity::Second, "UI_speedrun_late_prize"});
}

void SpeedRaceActivityModel::OnBoost(Race::Boost boost) {
  if (Run()) Race(*Run()).OnBoost(boost);
}

const SpeedRace::RaceRewardConfig* SpeedRaceActivityModel::FindRankRewardConfig(int place) const {
  return Tables().RaceRewardConfigList.Find(place);
}

bool SpeedRaceActivityModel::CheckCanFinishActivity() const { return IsActivityOpened() && Prize(); }

std::vector<ItemData> SpeedRaceActivityModel::FinishActivity() {
  if (!CheckCanFinishActivity()) return {};
  HotelBI::SendGameEvent(HotelEventType::GameEventSpeedrunFinish, {Place()});
  return Rewards::Grant(Prize().Take(), {BiEventBellcrest::ItemChangeReason::Speedrun});
}

bool SpeedRaceActivityModel::TryPopLoginUI() {
  constexpr int64_t TimeToWin = 3600 * Activity::Second;
  if (!IsActivityOpened() || GetActivityLeftTime() < TimeToWin || !Run() || Done() > 0 || std::exchange(invited_, true))
    return false;
  return bool(UIManager::Instance().OpenWindow(SpeedRaceWindows::Login));
}

bool SpeedRaceActivityModel::TryPopMainUI() {
  if (!IsActivityOpened() || !Run() || IsFinished() || Done() == 0 || std::exchange(reminded_, true)) return false;
  return bool(UIManager::Instance().OpenWindow(SpeedRaceWindows::Main));
}

void SpeedRaceActivityModel::OpenWindow() {
  if (!APIManager::Instance().HasNetwork())
    return CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_notice_connect_error", .HasCloseButton = false});
  UIManager::Instance().OpenWindow(Instance().Done() > 0 ? SpeedRaceWindows::Main : SpeedRaceWindows::Login);
}

void SpeedRaceActivityModel::SetDone(int racerId, int levels) {
  if (!Run()) return;
  Race(*Run()).SetDone(racerId, levels);
  OwePrize();
}

}  // namespace larkmoor
