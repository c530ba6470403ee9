#include "game/events/frame/Runs.h"

#include <algorithm>

#include "game/core/Format.h"
#include "game/events/frame/ActivityEntity.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/protocol/Activity.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"

namespace larkmoor::Activity {
namespace {

auto& Met() { return HotelSave().hotelActivityData->runs; }

std::string KeyOf(const std::string& id) { return "Activity_" + id; }

// Or its time was corrected while it was on.
bool IsSame(const StorageActivityRun& known, const ResActivity& run) {
  const int64_t start = int64_t(run.StartTime), end = int64_t(run.RewardEndTime);
  return known.type == run.ActivityType &&
         (known.startTime == start ||
          (known.id == run.ActivityId && known.startTime < end && start < known.rewardEndTime));
}

// Of the same row of the schedule, whose runs never overlap unless an operator has moved them.
bool IsOnInPlaceOf(const StorageActivityRun& known, const ResActivity& run) {
  const auto rowOf = [](std::string_view id) { return id.substr(0, id.rfind('-')); };
  return known.type == run.ActivityType && rowOf(*known.id) == rowOf(run.ActivityId) && known.startTime <= Now() &&
         Now() < known.rewardEndTime;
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

}  // namespace

ResActivity Runs::Known(ResActivity run) {
  if (run.ActivityMode != ActivityMode::OperatingMode) return run;
  bool isKnown = false;
  for (const auto [key, known] : std::as_const(Met())) {
    if (!IsSame(known, run)) continue;
    isKnown = true;
    run.ActivityId = known.id;
  }
  for (const auto [key, known] : std::as_const(Met())) {
    if (isKnown || !IsOnInPlaceOf(known, run)) continue;
    run.ActivityId = known.id;
    run.StartTime = uint64_t(*known.startTime);
    run.EndTime = uint64_t(*known.endTime);
    run.RewardEndTime = uint64_t(*known.rewardEndTime);
  }
  const StorageActivityRun* other = Met().Find(KeyOf(run.ActivityId));
  if (other && !IsSame(*other, run)) run.ActivityId += Format("@{0}", DayOf(int64_t(run.StartTime)));
  Note(KeyOf(run.ActivityId), run);
  return run;
}

void Runs::Note(const std::string& storageKey, const ResActivity& run) {
  if (!Met().Has(storageKey)) ForgetOldOf(run.ActivityType);
  StorageActivityRun& known = Met().GetOrAdd(storageKey);
  const int64_t end = int64_t(run.EndTime), rewardEnd = int64_t(run.RewardEndTime);
  RewardSendCenter::Instance().Postpone(run.ActivityId, {{known.endTime, end}, {known.rewardEndTime, rewardEnd}});
  known.id = run.ActivityId;
  known.type = run.ActivityType;
  known.startTime = int64_t(run.StartTime);
  known.endTime = end;
  known.rewardEndTime = rewardEnd;
}

std::vector<std::string> Runs::LongOver(std::vector<std::string> keys) {
  constexpr size_t Kept = 3;
  constexpr int64_t WellPast = 14 * Day;
  const auto run = [](const std::string& key) {  // none if an older version met it
    const StorageActivityRun* known = Met().Find(key);
    return known ? std::pair(*known->startTime, *known->rewardEndTime) : std::pair<int64_t, int64_t>();
  };
  std::ranges::sort(keys, std::greater(), run);
  keys.erase(keys.begin(), keys.begin() + std::ptrdiff_t(std::min(Kept, keys.size())));
  std::erase_if(keys, [&](const std::string& key) { return run(key).second + WellPast > Now(); });
  return keys;
}

}  // namespace larkmoor::Activity
