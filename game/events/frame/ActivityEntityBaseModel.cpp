/*
 * Turns the server's record of a run and the clock into one of four states. InitFromServerData
 * fills the fields, then UpdateState derives the state from them, and OnUpdate repeats that until
 * the run is Closed. A change goes through SetState, which also calls the model's hook.
 * GetStateTime and GetStateLastTime rest on state_, so they are as fresh as the last update.
 */
#include "game/events/frame/ActivityEntityBaseModel.h"

#include <algorithm>

#include "game/core/Format.h"
#include "game/core/TimeText.h"
#include "game/events/frame/ActivityModel.h"
#include "game/sdk/analytics/BIManager.h"

namespace larkmoor {

using Activity::Now;
using CommonUtils::FormatLongToTimeStr;

namespace {
int64_t TimeUntil(int64_t time) { return std::max<int64_t>(time - Now(), 0); }
}  // namespace

void ScheduledRun::InitFromServerData(const ResActivity& record) {
  ActivityId = record.ActivityId;
  ActivityType = record.ActivityType;
  SubActivityType = record.ActivitySubType;
  StartTime = int64_t(record.StartTime);
  EndTime = int64_t(record.EndTime);
  RewardEndTime = int64_t(record.RewardEndTime);
  ManualEnd = record.ManualEnd;
  initedFromServer = true;
  // Must come last: it reads the fields set above.
  UpdateState();
}

// Sets state_ directly, so the hook doesn't run. The ids and times of the old run stay in their
// fields.
void ScheduledRun::Dispose() {
  initedFromServer = false;
  state_ = State::None;
}

bool ScheduledRun::IsOn() const {
  return initedFromServer && !ManualEnd && Activity::Model::Instance().IsActivityResourcesDownloaded(ActivityId);
}

bool ScheduledRun::IsActivityOpened() const {
  return IsOn() && CheckCondition() && StartTime < Now() && Now() < EndTime;
}

bool ScheduledRun::IsActivityInReward() const { return IsOn() && EndTime < Now() && Now() < RewardEndTime; }

void ScheduledRun::UpdateState() {
  // With a start at 1000, an end at 5000 and rewards until 8000: None at 999, Open at 1000,
  // InReward at 5000, Closed at 8000.
  if (!IsOn() || !CheckCondition() || Now() < StartTime) return SetState(State::None);
  SetState(Now() < EndTime ? State::Open : Now() < RewardEndTime ? State::InReward : State::Closed);
}

void ScheduledRun::SetState(State state) {
  // state_ is already the new one when the hook runs. An unchanged state stops at the next line,
  // so repeated updates stay quiet.
  const State before = std::exchange(state_, state);
  if (before == state) return;
  if (state == State::Open) Activity::Runs::Begin(StorageKey());
  Log::Info(Format("{0}: {1} changed from {2} to {3}", activityName, ActivityId, NameOf(before), NameOf(state)));
  OnActivityStateUpdate(before);
}

int64_t ScheduledRun::GetStateTime() const {
  if (!initedFromServer || state_ == State::None) return 0;
  const int64_t since = state_ == State::Open ? StartTime : state_ == State::InReward ? EndTime : RewardEndTime;
  return std::max<int64_t>(Now() - since, 0);
}

int64_t ScheduledRun::GetStateLastTime() const {
  if (!initedFromServer || state_ == State::Closed) return 0;
  // None lasts until the start; if something else still holds the run back after that, the answer
  // is 0.
  return TimeUntil(state_ == State::None ? StartTime : state_ == State::Open ? EndTime : RewardEndTime);
}

int64_t ScheduledRun::GetActivityLeftTime() const { return Now() < StartTime ? 0 : TimeUntil(EndTime); }
int64_t ScheduledRun::GetActivityRewardLeftTime() const { return TimeUntil(RewardEndTime); }
std::string ScheduledRun::GetStateLastTimeString() const { return FormatLongToTimeStr(GetStateLastTime()); }
std::string ScheduledRun::GetActivityLeftTimeString() const { return FormatLongToTimeStr(GetActivityLeftTime()); }

std::string ScheduledRun::GetActivityRewardLeftTimeString() const {
  return FormatLongToTimeStr(GetActivityRewardLeftTime());
}

// Counts spans of 24 hours from the start, not midnights: a run begun at 18:00 is at 0 until 18:00
// the next day, then at 1.
int ScheduledRun::GetDayNum(int64_t time) const { return Activity::DayOf((time > 0 ? time : Now()) - StartTime); }

void ScheduledRun::Report(CommonOpsEventAction action, const ReportParams& params) const {
  BIManager::SendCommonOpsEvent(ActivityType, ActivityId, action, params);
}

void ScheduledRun::ReportEntry() {
  // Before the first run both ids are empty, so nothing is sent.
  if (std::exchange(entryReported_, ActivityId) != ActivityId) Report(CommonOpsEventAction::ShowEntry);
}

std::string ScheduledRun::ToString() {
  return initedFromServer ? Format("{0} state:{1}\n", activityName, NameOf(state_)) : "";
}

}  // namespace larkmoor
