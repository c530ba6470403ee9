#include "server/Schedule.h"
#include "engine/core/Log.h"
#include "game/sdk/protocol/Activity.h"
#include "server/Limits.h"
#include "server/Rounds.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

// Of several events of a type, the one that began last counts, or else the one that begins next.
int64_t Rank(int64_t start, int64_t now) { return start <= now ? start : -start; }

void AddRun(const Scheduled& event, int64_t now, std::map<std::string, ResActivity>& runs) {
  const int64_t play = event.Hours * Hour, whole = play + event.RewardHours * Hour;
  const auto round = RoundAt(now, event.FirstDay, whole, event.EveryDays);
  if (!round) return;
  if (runs.contains(event.Type) && Rank(int64_t(runs[event.Type].StartTime), now) >= Rank(round->start, now)) return;
  runs[event.Type] = {.ActivityId = event.Name + "-" + std::to_string(round->number),
                      .ActivityType = event.Type,
                      .StartTime = uint64_t(round->start),
                      .EndTime = uint64_t(round->start + play),
                      .RewardEndTime = uint64_t(round->start + whole),
                      .Config = event.Config,
                      .ManualEnd = event.ManualEnd,
                      .ResourcePath = event.Resources,
                      .ActivitySubType = event.SubType};
}

// One run for each type: the player's own, else the present one, else the next. A broken row harms no other.
Outcome GetResActivities(Call& call, const CGetResActivities& request, SGetResActivities& reply) {
  if (request.ActivityTypes.size() > Limits::Events) return {ErrorCode::ParameterError, "too many events at once"};
  std::map<std::string, ResActivity> runs;
  for (const Scheduled& event : call.Read<Schedule>("schedule").events)
    engine::Guarded(event.Name, [&] { AddRun(event, call.now, runs); });

  for (const auto& [type, rowId] : request.ActivityTypes) {
    runs[type] = {.ActivityId = "own-" + rowId,
                  .ActivityType = type,
                  .Config = runs[type].Config,
                  .ResourcePath = runs[type].ResourcePath,
                  .ActivityMode = ActivityMode::CustomMode,
                  .UserData = rowId};
  }
  for (auto& [type, run] : runs) reply.Activities.push_back(std::move(run));
  return {};
}
ROUTE(GetResActivities);

// When each type was or is on, for those who look back.
Outcome GetActivityTimes(Call& call, const CGetActivityTimes& request, SGetActivityTimes& reply) {
  std::map<std::string, ActivityTime> times;
  for (const Scheduled& event : call.Read<Schedule>("schedule").events) {
    engine::Guarded(event.Name, [&] {
      if (!std::ranges::count(request.ActivityTypes, event.Type)) return;
      const int64_t start = LastRoundAt(call.now, event.FirstDay, event.EveryDays).start;
      const int64_t end = start + event.Hours * Hour;
      if (times.contains(event.Type) && Rank(times[event.Type].StartTime, call.now) >= Rank(start, call.now)) return;
      times[event.Type] = {.ActivityType = event.Type,
                           .StartTime = start,
                           .EndTime = end,
                           .RewardEndTime = end + event.RewardHours * Hour};
    });
  }
  for (auto& [type, time] : times) reply.Activities.push_back(std::move(time));
  return {};
}
ROUTE(GetActivityTimes);

}  // namespace
}  // namespace larkmoor::server
