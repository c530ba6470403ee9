#include "game/events/frame/Runs.h"

#include <algorithm>

#include "game/core/Format.h"
#include "game/events/frame/ActivityModel.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/protocol/Activity.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"

namespace larkmoor::Activity {
namespace {

auto& Met() { return HotelSave().hotelActivityData->runs; }

std::string KeyOf(const std::string& id) { return "Activity_" + id; }

// They begin at the same time, or that was corrected meanwhile.
bool IsSame(const StorageActivityRun& known, const ResActivity& run) {
  const int64_t start = int64_t(run.StartTime), end = int64_t(run.RewardEndTime);
  return known.type == run.ActivityType &&
         (known.startTime == start ||
          (known.id == run.ActivityId && known.startTime < end && start < known.rewardEndTime));
}

// Of the same row of the schedule, whose runs never overlap unless an operator has moved them. One that was moved
// before it began isn't on.
bool IsOnInPlaceOf(const StorageActivityRun& known, const ResActivity& run) {
  const auto rowOf = [](std::string_view id) { return id.substr(0, id.rfind('-')); };
  return known.type == run.ActivityType && rowOf(*known.id) == rowOf(run.ActivityId) && !known.isAhead &&
         known.startTime <= Now() && Now() < known.rewardEndTime;
}

struct Times {
  int64_t start = 0, end = 0, rewardEnd = 0;
};

// None if an older version met it. A run of the player's own begins when they do, so the calendar may move it.
Times TimesOf(const std::string& key) {
  if (const EntityCustom* own = Model::Instance().CustomProxy.Find(key))
    return {own->StartTime(), own->EndTime(), own->RewardEndTime()};
  const StorageActivityRun* met = Met().Find(key);
  return met ? Times{met->startTime, met->endTime, met->rewardEndTime} : Times();
}

void ForgetOldOf(const std::string& type) {
  std::vector<std::string> keys;
  for (const auto [key, run] : std::as_const(Met())) {
    if (run.type == type) keys.push_back(key);
  }
  for (const std::string& key : Runs::LongOver(std::move(keys))) {
    RewardSendCenter::Instance().Forget(Met().Find(key)->id);
    Met().Remove(key);
  }
}

void Note(const ResActivity& run) {
  const std::string key = KeyOf(run.ActivityId);
  const bool isNew = !Met().Has(key);
  if (isNew) ForgetOldOf(run.ActivityType);
  StorageActivityRun& known = Met().GetOrAdd(key);
  const int64_t end = int64_t(run.EndTime), rewardEnd = int64_t(run.RewardEndTime);
  RewardSendCenter::Instance().Postpone(run.ActivityId, {{known.endTime, end}, {known.rewardEndTime, rewardEnd}});
  known.id = run.ActivityId;
  known.type = run.ActivityType;
  known.startTime = int64_t(run.StartTime);
  known.isAhead = (isNew || known.isAhead) && Now() < known.startTime;
  known.endTime = end;
  known.rewardEndTime = rewardEnd;
}

}  // namespace

ResActivity Runs::Known(ResActivity run) {
  if (run.ActivityMode != ActivityMode::OperatingMode) return run;
  const StorageActivityRun *on = nullptr, *same = nullptr;
  for (const auto [key, known] : std::as_const(Met())) {
    if (IsOnInPlaceOf(known, run)) on = &known;
    if (IsSame(known, run)) same = &known;
  }
  if (on && on->startTime != int64_t(run.StartTime)) {
    run.StartTime = uint64_t(*on->startTime);
    run.EndTime = uint64_t(*on->endTime);
    run.RewardEndTime = uint64_t(*on->rewardEndTime);
  }
  if (on || same) {
    run.ActivityId = (on ? on : same)->id;
  } else if (Met().Has(KeyOf(run.ActivityId))) {
    run.ActivityId += Format("@{0}", DayOf(int64_t(run.StartTime)));
  }
  Note(run);
  return run;
}

void Runs::Begin(const std::string& storageKey) {
  if (StorageActivityRun* run = Met().Find(storageKey)) run->isAhead = false;
}

bool Runs::IsOver(const std::string& storageKey) { return Now() >= TimesOf(storageKey).end; }

std::vector<std::string> Runs::LongOver(std::vector<std::string> keys) {
  constexpr size_t Kept = 3;
  constexpr int64_t WellPast = 14 * Day;
  std::ranges::sort(keys, std::greater(), [](const std::string& key) { return TimesOf(key).start; });
  keys.erase(keys.begin(), keys.begin() + std::ptrdiff_t(std::min(Kept, keys.size())));
  std::erase_if(keys, [&](const std::string& key) { return TimesOf(key).rewardEnd + WellPast > Now(); });
  return keys;
}

}  // namespace larkmoor::Activity
