#include "game/events/returning/RecallModel.h"

#include "game/config/HotelConfigManager.h"
#include "game/config/MapTables.h"
#include "game/config/remote/UserGroupModel.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/frame/ActivityEntity.h"
#include "game/events/returning/RecallTables.h"
#include "game/flow/OpenConditions.h"
#include "game/hotel/level/LevelState.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/sdk/account/PlayerPropertiesManager.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {
namespace {

using Status = RecallModel::TaskStatus;

constexpr char ActivityType[] = "OPS_EVENT_TYPE_RECALL", ActivityId[] = "0";
constexpr BiEventBellcrest::ItemChangeReason Reason = BiEventBellcrest::ItemChangeReason::ActivityRecall;

const RecallConfigManager& Tables() { return RecallConfigManager::Instance(); }
StorageEventRecall& Data() { return HotelSave().recallData; }
int64_t Duration() {
  return Tables().RecallBaseList.empty() ? 0 : Tables().RecallBaseList[0].Duration * Activity::Second;
}

template <class Row>
const Row* RowAt(const ConfigTable<Row>& table, int index) {
  return index >= 0 && index < std::ssize(table) ? &table[index] : nullptr;
}

int GainOf(int target, const LevelState& level) {
  switch (target) {
    case RecallModel::Money:
      return level.Money;
    case RecallModel::Like:
      return level.LikeCount;
    case RecallModel::Satisfaction:
      return level.SatisfactionCount;
    case RecallModel::MatchRoom:
      return level.MathRoomCount;
    default:
      return 1;
  }
}

}  // namespace

void RecallModel::OnWake() {
  Repeat("open", 0, 1, [this] { TryOpen(); });
}

int64_t RecallModel::Now() const { return Activity::Now() + dayOffset_ * Activity::Day; }
int RecallModel::DayOf(uint64_t moment) const { return Activity::DayOf(int64_t(moment) - int64_t(Data().openTime)); }

// --- A welcome

bool RecallModel::MayOpen() const {
  if (IsEventOpen() || Tables().RecallBaseList.empty()) return false;
  const Recall::RecallBase& base = Tables().RecallBaseList[0];
  return !base.OpenArg.empty() && ActivityModel::CheckOpenType(base.OpenType, base.OpenTypeParam);
}

void RecallModel::TryOpen() {
  const PlayerPropertiesManager& player = PlayerPropertiesManager::Instance();
  const uint64_t lastVisit = player.PlayerProperties().LastLoginDate;
  if (!player.SecondsAway() || lastVisit == Data().welcomedAfter || !MayOpen()) return;
  const std::vector<int>& needed = Tables().RecallBaseList[0].OpenArg;
  if (*player.SecondsAway() < needed[std::min(size_t(Data().openTimes), needed.size() - 1)]) return;
  Data().welcomedAfter = lastVisit;
  ++Data().openTimes;
  Open();
}

void RecallModel::Open() {
  StorageEventRecall& data = Data();
  data.openTime = uint64_t(Now());
  data.loginBonusTime = data.taskPopTime = 0;
  data.loginBonusTimes = data.bundleBuyTimes = 0;
  data.tasks.Clear();
  EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
}

int64_t RecallModel::GetEventLeftTime() const {
  if (Data().openTime == 0) return 0;
  return std::clamp<int64_t>(int64_t(Data().openTime) + Duration() - Now(), 0, Duration());
}

bool RecallModel::IsEventOpen() const { return GetEventLeftTime() > 0; }
int RecallModel::GetDay() const { return IsEventOpen() ? DayOf(uint64_t(Now())) : -1; }

// --- Gifts

int RecallModel::LoginBonusTimes() const { return Data().loginBonusTimes; }
const Recall::RecallLogin* RecallModel::GetConfigLogin() const {
  return RowAt(Tables().RecallLoginList, LoginBonusTimes());
}

bool RecallModel::LoginCanGetReward() const {
  return IsEventOpen() && GetConfigLogin() && (LoginBonusTimes() == 0 || DayOf(Data().loginBonusTime) < GetDay());
}

void RecallModel::LoginGetReward(Vec2 from, Callback<> then) {
  if (!LoginCanGetReward()) return;
  const Recall::RecallLogin& gift = *GetConfigLogin();
  Data().loginBonusTime = uint64_t(Now());
  ++Data().loginBonusTimes;
  Report(CommonOpsEventAction::Reward, {"login", GetDay()});
  Rewards::Give(ItemData::Zip(gift.ItemId, gift.ItemCount), {Reason}, from, std::move(then));
}

// --- Tasks

const Recall::RecallTask* RecallModel::GetConfigTask(int day) const { return RowAt(Tables().RecallTaskList, day); }

OwedPrize RecallModel::TaskPrize(int day) const { return {Format("recall-{0}-{1}", Cycle(), day), ActivityType}; }

int RecallModel::TaskProgress(int day) const {
  const StorageEventRecallTask* task = Data().tasks.Find(day);
  return task ? *task->taskProgress : 0;
}

Status RecallModel::TaskGetStatus(int day) const {
  const Recall::RecallTask* row = GetConfigTask(day);
  if (!row || !IsEventOpen()) return Status::None;
  if (day > GetDay()) return Status::Locked;
  if (TaskProgress(day) < row->ObjectiveValue) return day < GetDay() ? Status::Miss : Status::Doing;
  return day == GetDay() && TaskPrize(day) ? Status::Reach : Status::Done;
}

int RecallModel::TaskViewed() const {
  const StorageEventRecallTask* task = Data().tasks.Find(GetDay());
  return task ? *task->taskProgressViewed : 0;
}

void RecallModel::SetTaskViewed() {
  if (GetConfigTask(GetDay())) Data().tasks.GetOrAdd(GetDay()).taskProgressViewed = TaskProgress(GetDay());
}

int RecallModel::TakeNewProgress() { return std::exchange(new_, 0); }

bool RecallModel::CountsFor(int levelId) const {
  return TaskGetStatus(GetDay()) == Status::Doing && !HotelConfigManager::Instance().IsLoopLevelNotLastMap(levelId);
}

void RecallModel::OnLevelEnd(const LevelState& level, bool won) {
  new_ = 0;
  if (won && CountsFor(level.HotelLevelConfig->LevelId))
    Progress(GetDay(), GainOf(GetConfigTask(GetDay())->ObjectiveType, level));
}

void RecallModel::Progress(int day, int count) {
  const Recall::RecallTask& row = *GetConfigTask(day);
  StorageEventRecallTask& task = Data().tasks.GetOrAdd(day);
  const int before = task.taskProgress;
  task.taskProgress = std::min(before + count, row.ObjectiveValue);
  new_ = task.taskProgress - before;
  if (task.taskProgress < row.ObjectiveValue) return;
  const int64_t endOfDay = int64_t(Data().openTime) + (day + 1) * Activity::Day;
  TaskPrize(day).Add(ItemData::Zip(row.ItemId, row.ItemCount), {endOfDay, "UI_event_recall_late_prize"});
}

void RecallModel::TaskGetReward(Callback<> then) {
  const int day = GetDay();
  if (TaskGetStatus(day) != Status::Reach) return;
  Data().tasks.GetOrAdd(day).taskFinishTime = uint64_t(Now());
  Report(CommonOpsEventAction::Reward, {"task", day});
  Rewards::GiveInBox(TaskPrize(day).Take(), {Reason}, GiftBoxType::Blue, std::move(then));
}

bool RecallModel::CheckAutoPopTask() const {
  const Status today = TaskGetStatus(GetDay());
  if (today == Status::Reach) return true;
  return today == Status::Doing && (Data().taskPopTime == 0 || DayOf(Data().taskPopTime) < GetDay());
}

void RecallModel::AutoPopTask() { Data().taskPopTime = uint64_t(Now()); }

// --- The bundle

std::optional<UserGroup::BundleRecall> RecallModel::GetBundleConfig() const {
  const auto rows = UserGroupModel::Instance().GetBundleRecall();
  return rows.empty() ? std::nullopt : std::optional(rows.front());
}

bool RecallModel::BundleCanBuy() const {
  if (!IsEventOpen()) return false;
  const auto bundle = GetBundleConfig();
  return bundle && Data().bundleBuyTimes < bundle->BuyTimes;
}

std::string RecallModel::Cycle() const { return std::to_string(*Data().openTimes); }

void RecallModel::OnPurchase(int shopId, const std::string& cycle) {
  if (cycle == Cycle()) ++Data().bundleBuyTimes;
  Report(CommonOpsEventAction::Purchase, {shopId, HotelMapModel::Instance().GetLatestLevelId()});
  EventDispatcher::DispatchEvent(Events::HOTEL_PurchaseSuccess_Recall, shopId);
}

void RecallModel::Report(CommonOpsEventAction action, const ReportParams& params) const {
  BIManager::SendCommonOpsEvent(ActivityType, ActivityId, action, params);
}

// --- For testers

std::string RecallModel::Debug_ReOpen() {
  dayOffset_ = 0;
  Open();
  return {};
}

std::string RecallModel::Debug_Close() {
  dayOffset_ = 0;
  Open();
  Data().openTime = 0;
  return {};
}

std::string RecallModel::Debug_TaskComplete() {
  const int day = GetDay();
  if (TaskGetStatus(day) != Status::Doing) return "there is nothing to do today";
  Progress(day, GetConfigTask(day)->ObjectiveValue);
  return {};
}

}  // namespace larkmoor
