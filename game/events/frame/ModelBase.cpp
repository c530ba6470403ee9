/*
 * Ties an event's model to its present run, which the CustomProxy supplies for each record. The
 * run reports its changes through onStateChanged, and that callback is the model's only link back,
 * so a run is let go through Drop, which cuts it.
 */
#include "game/events/frame/ModelBase.h"

#include <algorithm>

#include "game/core/TimeText.h"
#include "game/events/frame/ActivityModel.h"

namespace larkmoor::Activity {

void CurrentRun::Drop() {
  // Others may still hold the run, and its callback carries a bare `this`; left in place, it could
  // call a model that has moved on.
  if (const auto run = std::exchange(entity_, {})) run->onStateChanged = {};
}

void CurrentRun::Dispose() {
  Drop();
  initialed_ = false;
}

void CurrentRun::InitFromServerData(const ResActivity& record) {
  Drop();
  entity_ = Model::Instance().CustomProxy.GetEntity(record);
  if (!entity_) return;
  entity_->InitFromServerData(record);
  // Set only after the run has read its record, so the state it arrives in isn't announced.
  entity_->onStateChanged = [this](State before, State now) { OnActivityStateUpdate(before, now); };
}

void CurrentRun::SetManualEnd(bool ended) {
  // The local copy keeps the run alive if the change leads to Dispose.
  if (const auto run = entity_) run->SetManualEnd(ended);
}

int64_t CurrentRun::GetActivityLeftTime() const {
  return Now() < StartTime() ? 0 : std::max<int64_t>(EndTime() - Now(), 0);
}
int64_t CurrentRun::GetActivityRewardLeftTime() const { return std::max<int64_t>(RewardEndTime() - Now(), 0); }

std::string CurrentRun::GetActivityLeftTimeString() const {
  return entity_ ? CommonUtils::FormatLongToTimeStr(GetActivityLeftTime()) : "";
}

std::string CurrentRun::GetActivityRewardLeftTimeString() const {
  return entity_ ? CommonUtils::FormatLongToTimeStr(GetActivityRewardLeftTime()) : "";
}

int CurrentRun::GetDayNum(int64_t time) const { return entity_ ? DayOf((time > 0 ? time : Now()) - StartTime()) : 0; }

}  // namespace larkmoor::Activity
