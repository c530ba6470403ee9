/*
 * Feeds the models of events with the server's schedule. Init registers the models; later the
 * start check, a login at home, a finished level, a closed run or the proxy can ask for a
 * schedule. The answer goes through ParseActivityServerData to Apply, which hands a record on only
 * if it differs from the last one of its type. A failed request falls back on the stored answer.
 * Requests and their answers are ignored unless started_ is set.
 */
#include "game/events/frame/ActivityModel.h"

#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/config/ActivityTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/TimeText.h"
#include "game/core/events/LiveEvents.h"
#include "game/core/events/SceneEvents.h"
#include "game/events/frame/Runs.h"
#include "game/flow/SceneFsm.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/sdk/assets/VersionInfo.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/network/APIManager.h"

namespace larkmoor::Activity {
namespace {

// The second key holds the time at which the answer was stored, in seconds, not the time at which
// it expires.
constexpr std::string_view CacheKey = "ACTIVITY_SERVER_DATA_V2", CacheTimeKey = "ACTIVITY_EXPIRE_TIME_V2";

// A run's tables don't change under those who are playing it, so they aren't compared.
auto Identity(const ResActivity& run) {
  return std::tie(run.ActivityId, run.UserData, run.StartTime, run.EndTime, run.RewardEndTime, run.ManualEnd);
}

}  // namespace

void Model::OnWake() {
  EventDispatcher::Instance().AddEventListener(Events::OnActivityStateChanged, this, &Model::OnStateChanged);
  EventDispatcher::Instance().AddEventListener(Events::StartCheck, this, &Model::RequestActivityInfosFromServer);
  EventManager::Subscribe(this, &Model::OnLogin);
}

void Model::Init() {
  // Empties models_ first; otherwise Register would refuse the types it already has.
  Dispose();
  started_ = true;
  CustomProxy.Init();
  for (const LiveEvent& event : Registered<LiveEvent>()) Register(event.type, event.model());
}

void Model::Dispose() {
  // The map is emptied before the first model is disposed of, so a model that registers meanwhile
  // can't disturb the loop.
  for (const auto& [type, model] : std::exchange(models_, {})) Guarded(type, [run = model] { run->Dispose(); });
  // Without this, the same schedule after a new Init would count as already applied, and the
  // models would stay without runs.
  applied_.clear();
  CustomProxy.Dispose();
  started_ = hasSchedule_ = false;
}

void Model::Register(std::string_view type, IEntity& model) {
  if (!models_.emplace(type, &model).second)
    return Log::Error("register " + std::string(type) + " to activity manager repeated.");
  Guarded(type, [&] { model.Init(); });
}

void Model::OnUpdate() {
  if (started_ && CustomProxy.Update()) RequestActivityInfosFromServer();
}

// Who is still on the way home is asked for there.
void Model::OnLogin(const LoginEvent&) {
  if (SceneFsm::IsInHome()) RequestActivityInfosFromServer();
}

void Model::OnStateChanged(State, State now) {
  if (!started_ || now != State::Closed) return;
  // Comes before the request, which reads the proxy's list of custom activities.
  CustomProxy.OnRunClosed();
  RequestActivityInfosFromServer();
}

void Model::RequestActivityInfosFromServer() {
  if (!started_) return;
  const CGetResActivities request{.Platform = Platform::Google,
                                  .Version = uint64_t(AssetConfigController::Instance().VersionCode),
                                  .ActivityTypes = CustomProxy.GetActivityCustom()};
  APIManager::Instance().Send(request, {this, &Model::OnSchedule},
                              {this, [this](const ApiError& error) {
                                 Log::Info("no schedule of events: " + error.Text());
                                 RequestActivityInfosFromLocal();
                               }});
}

void Model::OnSchedule(const SGetResActivities& schedule) {
  // Dispose may have come between the request and its answer.
  if (!started_) return;
  ParseActivityServerData(schedule);
  Preferences::Shared().SetText(CacheKey, ToJson(schedule));
  Preferences::Shared().SetText(CacheTimeKey, std::to_string(CommonUtils::GetTimeStampSeconds()));
}

void Model::RequestActivityInfosFromLocal() {
  const auto& base = ActivityConfigManager::Instance().BaseList;
  // Once a schedule has been taken, a failed request leaves the present runs alone. Without a row
  // in BaseList there is no FetchCd to judge the age by.
  if (!started_ || hasSchedule_ || base.empty()) return;
  if (!CommonUtils::IsLocalConfigValid(Preferences::Shared().GetText(CacheTimeKey), base[0].FetchCd)) return;
  SGetResActivities cached;
  if (!FromJson(cached, Preferences::Shared().GetText(CacheKey))) return Log::Warning("the kept schedule is damaged");
  ParseActivityServerData(cached);
}

void Model::ParseActivityServerData(const SGetResActivities& schedule) {
  hasSchedule_ = true;
  // A type that the schedule doesn't name keeps the run it has.
  for (const ResActivity& record : schedule.Activities) Apply(Runs::Known(record));
  TryPullActivityRes();
}

void Model::Apply(const ResActivity& record) {
  const std::string& type = record.ActivityType;
  if (!IsRegistered(type)) return Log::Warning("activity:" + type + " not registered.");
  // A moved EndTime gets past this line; a record that differs only in ResourcePath doesn't.
  // Asking contains() first keeps operator[] from adding an empty record.
  if (applied_.contains(type) && Identity(applied_[type]) == Identity(record)) return;
  // Noted before the model sees it, so a record that fails isn't tried again with each schedule,
  // only once it changes or after Dispose.
  applied_[type] = record;

  // Its bundles count only after the model has it: so the model hears of the change to Open.
  IEntity& model = *models_[type];
  if (!Guarded(type, [&] { model.InitFromServerData(record); })) {
    model.Dispose();  // half a run is worse than none
    model.Init();
  } else if (!record.ManualEnd) {
    SetResources(record.ActivityId, record.ResourcePath);
  }
  EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
}

REGISTER(
    LevelEvent, .order = 100, .onQuit = [] {
      Model::Instance().RequestActivityInfosFromServer();
      // Works with what is known so far; ParseActivityServerData pulls again when the answer is
      // there.
      Model::Instance().TryPullActivityRes();
      EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
    });

std::string Model::DebugPrintAll() const {
  std::string lines;
  for (const auto& [type, model] : models_) lines += model->ToString();
  return lines;
}

}  // namespace larkmoor::Activity
