#include "game/events/frame/ActivityEntity.h"

#include "game/config/ActivityTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/frame/ActivityModel.h"
#include "game/events/frame/Runs.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"

namespace larkmoor::Activity {

int64_t Now() { return APIManager::Instance().GetServerTime(); }

void EntityBase::InitFromServerData(const ResActivity&) {
  initialedFromServer_ = true;
  UpdateState();
}

bool EntityBase::CheckCondition() const {
  return initialedFromServer_ && Now() >= StartTime() && !ManualEnd() &&
         Model::Instance().IsActivityResourcesDownloaded(ActivityId()) &&
         ProxyCustom::CheckOpenType(Mode(), ActivityType());
}

bool EntityBase::IsActivityOpened() { return CheckCondition() && StartTime() < Now() && Now() <= EndTime(); }

bool EntityBase::IsActivityInReward() const {
  return HasTimes() && CheckCondition() && EndTime() < Now() && Now() <= RewardEndTime();
}

State EntityBase::StateNow() {
  if (ManualEnd()) return State::Closed;
  if (!HasTimes()) return State::None;
  if (Now() > RewardEndTime()) return State::Closed;
  if (!CheckCondition()) return State::None;
  return Now() < EndTime() ? State::Open : State::InReward;
}

State EntityBase::UpdateState() {
  const State now = StateNow(), before = std::exchange(state_, now);
  if (now == before) return now;
  if (now == State::Open) Runs::Begin(StorageKey());
  Log::Info(Format("type:{0} state changed from [{1}] to [{2}]", ActivityType(), NameOf(before), NameOf(now)));
  EventDispatcher::DispatchEvent(Events::OnActivityStateChanged, before, now);
  onStateChanged(before, now);
  return now;
}

std::string EntityBase::ToString() {
  constexpr std::string_view Prefix = "OPS_EVENT_TYPE_";
  const std::string type = ActivityType();
  const char* mode = !initialedFromServer_ ? "null" : Mode() == ActivityMode::CustomMode ? "Custom" : "Operating";
  return Format("{0}({1}) state:{2}\n", type.substr(type.starts_with(Prefix) ? Prefix.size() : 0), mode,
                NameOf(UpdateState()));
}

void EntityOperating::SetManualEnd(bool) { Log::Warning("operating activity cannot be end manually"); }

void EntityOperating::InitFromServerData(const ResActivity& record) {
  record_ = record;
  EntityBase::InitFromServerData(record);
}

// Looked up each time: between another save's arrival and the next Init, a run may have no record. It stays None then.
StorageActivityCustomItem& EntityCustom::Data() const {
  static StorageActivityCustomItem none;
  auto& runs = HotelSave().hotelActivityData->custom.customList;
  if (auto* saved = runs.Find([&](const StorageActivityCustomItem& run) { return run.id == row_.Id; })) return *saved;
  none.activityId = "";
  return none;
}

std::string EntityCustom::UserData() const { return std::to_string(row_.Id); }
std::string EntityCustom::ActivityType() const { return row_.ActivityType; }
std::string EntityCustom::ActivityId() const { return Data().activityId; }
int64_t EntityCustom::StartTime() const { return int64_t(Data().startTime); }
int64_t EntityCustom::EndTime() const { return StartTime() + row_.Duration * Second; }
bool EntityCustom::ManualEnd() const { return Data().manualEnd; }

int64_t EntityCustom::RewardEndTime() const {
  return ManualEnd() ? int64_t(Data().manualEndTime) : EndTime() + row_.DurationReward * Second;
}

void EntityCustom::SetManualEnd(bool ended) {
  if (ended == ManualEnd()) return;
  Data().manualEnd = ended;
  Data().manualEndTime = ended ? uint64_t(Now()) : 0;
  UpdateState();
}

void EntityCustom::InitFromServerData(const ResActivity& record) {
  Data().activityId = record.ActivityId;
  EntityBase::InitFromServerData(record);
}

bool EntityCustom::IsActivityOpened() {
  if (StartTime() == 0 && CheckCondition()) Data().startTime = uint64_t(Now());
  return EntityBase::IsActivityOpened();
}

}  // namespace larkmoor::Activity
