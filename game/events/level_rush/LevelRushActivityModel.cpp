#include "game/events/level_rush/LevelRushActivityModel.h"

#include <numeric>

#include "game/config/ConfigSprite.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/level_rush/LevelRushTables.h"
#include "game/flow/OpenConditions.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/protocol/Activity.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/sdk/storage/StorageLevelActivities.h"

namespace larkmoor {
namespace {

using Rush = LevelRushActivityModel;

const LevelRushConfigManager& Tables() { return LevelRushConfigManager::Instance(); }
auto& Runs() { return HotelSave().hotelActivityData->activityLevelRush; }

// Different dishes for as long as there are any.
std::vector<int> DrawRows(int days) {
  const int rows = int(Tables().LevelRushTaskList.size());
  std::vector<int> drawn(rows);
  std::iota(drawn.begin(), drawn.end(), 0);
  GameRandom().Shuffle(drawn);
  drawn.resize(std::min(days, rows));
  while (rows > 0 && std::ssize(drawn) < days) drawn.push_back(int(GameRandom().Int(0, rows)));
  return drawn;
}

}  // namespace

REGISTER(LiveEvent, "OPS_EVENT_TYPE_LEVELRUSH", LiveEvent::Of<Rush>);

int LevelRushTask::Day() const { return data->day; }
int LevelRushTask::GetNum() const { return data->getNum; }
int LevelRushTask::TargetNum() const { return data->targetNum; }
int LevelRushTask::AddNum() const {
  return row->CollectionValueInLevel[size_t(data->numIdx) % row->CollectionValueInLevel.size()];
}
std::string LevelRushTask::Icon() const { return ConfigSpritePath(row->MaterialIcon); }
int64_t LevelRushTask::TimeLeft() const { return std::max<int64_t>(data->endTime - Activity::Now(), 0); }
std::vector<ItemData> LevelRushTask::Prize() const { return ItemData::Zip(row->TaskBonus, row->BonusNum); }

void Rush::OnWake() {
  activityName = "LevelRush";
  EventDispatcher::Instance().AddEventListener(Events::HOTEL_LEVEL_PASS_CONTINUE, this, &Rush::OnLevelPass);
}

void Rush::InitFromServerData(const ResActivity& record) {
  ScheduledRun::InitFromServerData(record);
  if (ManualEnd) return;
  LevelRushConfigManager::Instance().Use(record.Config);
  if (RecordIn(Runs()).data.Empty()) PlanDays();
}

void Rush::PlanDays() {
  StorageLevelRushActivity& run = *Run();
  for (const int drawn : DrawRows(ActivityDays())) {
    const LevelRushTaskConfig& row = Tables().LevelRushTaskList[drawn];
    StorageLevelRushActivityData& task = run.data.Add();
    task.day = int(run.data.Count()) - 1;
    task.id = row.Id;
    task.targetNum = row.TaskCollectionValue;
  }
}

StorageLevelRushActivity* Rush::Run() const { return initedFromServer ? Runs().Find(StorageKey()) : nullptr; }

bool Rush::IsActivityOpened() const {
  if (!ScheduledRun::IsActivityOpened() || Tables().LevelRushBaseList.empty() || !Run()) return false;
  const LevelRushConfig& base = Tables().LevelRushBaseList[0];
  return ActivityModel::CheckOpenType(base.OpenType, base.OpenTypeParam);
}

bool Rush::IsOpen() const { return IsActivityOpened() && Run()->isPassLevel; }

bool Rush::CanDo() const {
  const auto task = GetCurTask();
  return task && !task->IsGetReward() && task->TimeLeft() > 0;
}

bool Rush::IsDoing() const {
  return CanDo() && HotelMapModel::Instance().GetLatestLevelId() == ClientMgr::Instance().CurLevelId;
}

int Rush::ActivityDays() const { return Activity::DayOf(EndTime - StartTime); }

std::optional<LevelRushTask> Rush::GetDataByDay(int day) const {
  StorageLevelRushActivity* run = Run();
  if (!run || day < 0 || day >= int(run->data.Count())) return {};
  StorageLevelRushActivityData& data = run->data[day];
  const LevelRushTaskConfig* row = Tables().LevelRushTaskList.Find(data.id);
  if (!row) return {};
  return LevelRushTask{&data, row, day == run->lastDayIdx && Waiting()};
}

std::optional<LevelRushTask> Rush::GetCurTask() const {
  return IsOpen() ? GetDataByDay(Run()->lastDayIdx) : std::nullopt;
}

// --- Days

void Rush::OnLevelPass() {
  if (!IsActivityOpened() || IsOpen()) return;
  Run()->isPassLevel = true;
  begins_ = true;
  BeginDay();
}

void Rush::BeginDay() {
  Run()->lastDayIdx = std::min(GetDayNum(), int(Run()->data.Count()) - 1);
  HotelSave().levelRushResetTime = Activity::Now();
  new_ = 0;
  reported_ = false;
  const auto task = GetCurTask();
  if (!task) return;
  if (task->data->endTime == 0)
    task->data->endTime = std::min(Activity::Now() + task->row->TaskDuration * Activity::Second, EndTime);
  EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
}

bool Rush::IsNextDayDue() const {
  const auto task = GetCurTask();
  return task && (task->IsGetReward() || task->TimeOut()) &&
         Activity::DayOf(Activity::Now()) > Activity::DayOf(HotelSave().levelRushResetTime);
}

void Rush::OnUpdate() {
  ActivityEntityBaseModel::OnUpdate();
  const auto task = GetCurTask();
  if (!task) return;
  if (CanDo() && !std::exchange(reported_, true)) Report(CommonOpsEventAction::ShowEntry, {task->row->Id});
  if (task->TimeOut() && std::exchange(timedOut_, task->Day()) != task->Day())
    EventDispatcher::DispatchEvent(Events::HOTEL_LEVEL_TASKTIMEOUT, task->Day());
  if (!IsNextDayDue()) return;
  BeginDay();
  EventDispatcher::DispatchEvent(Events::HOTEL_LEVELRUSH_NEXTDAY);
}

// --- Collecting

void Rush::AddTargetNum(int count) {
  const auto task = IsDoing() ? GetCurTask() : std::nullopt;
  if (!task || count < 1 || task->IsFull()) return;
  const int before = task->GetNum();
  task->data->getNum = std::min(before + count, task->TargetNum());
  task->data->numIdx = (task->data->numIdx + 1) % int(task->row->CollectionValueInLevel.size());
  new_ = task->GetNum() - before;
  Report(CommonOpsEventAction::Progress, {task->row->Id, task->GetNum()});
  if (task->IsFull()) Waiting().Add(task->Prize(), {EndTime, "UI_event_LevelRush_late_prize"});
  EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
}

int Rush::TakeNew() { return std::exchange(new_, 0); }

bool Rush::CanClaim() const {
  const auto task = GetCurTask();
  return task && task->CanClaim();
}

void Rush::Claim(Callback<> then) {
  if (!CanClaim()) return then();
  const auto task = GetCurTask();
  Report(CommonOpsEventAction::Reward, {task->Day(), task->row->Id});
  Rewards::GiveInBox(Waiting().Take(), {BiEventBellcrest::ItemChangeReason::ActivityReward}, GiftBoxType::Purple,
                     std::move(then));
  EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
}

void Rush::DEBUG_Reset() {
  if (!Run()) return;
  Runs().Remove(StorageKey());
  RecordIn(Runs());
  PlanDays();
  Waiting().Take();
  HotelSave().levelRushResetTime = 0;
}

}  // namespace larkmoor
