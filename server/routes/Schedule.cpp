#include "engine/core/Log.h"
#include "game/sdk/protocol/Activity.h"
#include "server/Limits.h"
#include "server/Rounds.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

// One run for each type, in the round that `roundOf` gives: of several rows, that of the one that began last, or else
// of the one that begins next. A broken row harms no other.
std::map<std::string, ResActivity> RunsOf(const Call& call, decltype(RoundAt) roundOf) {
  std::map<std::string, ResActivity> runs;
  for (const Scheduled& event : call.ReadRows<Scheduled>("schedule")) {
    engine::Guarded(event.Name, [&] {
      const int64_t play = event.Hours * Hour, whole = play + event.RewardHours * Hour;
      const auto round = roundOf(call.now, event, whole);
      const auto other = runs.find(event.Type);
      const auto rank = [&](int64_t start) { return start <= call.now ? start : -start; };
      if (!round || (other != runs.end() && rank(int64_t(other->second.StartTime)) >= rank(round->start))) return;
      runs[event.Type] = {.ActivityId = event.Name + "-" + std::to_string(round->number),
                          .ActivityType = event.Type,
                          .StartTime = uint64_t(round->start),
                          .EndTime = uint64_t(round->start + play),
                          .RewardEndTime = uint64_t(round->start + whole),
                          .Config = event.Config,
                          .ManualEnd = event.ManualEnd,
                          .ResourcePath = event.Resources,
                          .ActivitySubType = event.SubType};
    });
  }
  return runs;
}

// One run for each type: the player's own, else the present one, else the next.
Outcome GetResActivities(Call& call, const CGetResActivities& request, SGetResActivities& reply) {
  if (request.ActivityTypes.size() > Limits::Events) return {ErrorCode::ParameterError, "too many events at once"};
  auto runs = RunsOf(call, RoundAt);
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
  for (const auto& [type, run] : RunsOf(call, LastRoundAt)) {
    if (!std::ranges::count(request.ActivityTypes, type)) continue;
    reply.Activities.push_back({.ActivityType = type,
                                .StartTime = int64_t(run.StartTime),
                                .EndTime = int64_t(run.EndTime),
                                .RewardEndTime = int64_t(run.RewardEndTime)});
  }
  return {};
}
ROUTE(GetActivityTimes);

}  // namespace
}  // namespace larkmoor::server
