#include "game/sdk/analytics/PlaySessions.h"

#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/analytics/BiEventCommon.h"
#include "game/sdk/core/DeviceHelper.h"

namespace larkmoor {
namespace {

template <class Event>
void Send(Event event) {
  BiEventCommon::Payload payload;
  payload.Event.Set(std::move(event));
  BIManager::SendCommonEvent(payload);
}

void SendChange(CommonGameEventType type, const char* what, bool now) {
  Send(BiEventCommon::CommonGameEvent{.CommonGameEventType = type, .Extras = {{what, ReportText(now).text}}});
}

}  // namespace

void PlaySessions::InitImmediately() {
  if (const auto read = FromJson(state_, Preferences::Shared().GetText(SESSION_STATE_KEY, "{}")); !read)
    Log::Warning("the last session is unknown: " + read.problem);
  Tick();
}

void PlaySessions::OnUpdate() {
  if ((timer_ += GameClock().RealDelta()) >= SESSION_CHECK_INTERVAL) Tick();
}

// Without a sign, so that a clock that was set back ends the session, too. The very first runs from 0 to 0.
void PlaySessions::Tick() {
  timer_ = 0;
  const uint64_t now = DeviceHelper::CurrentTimeMillis(), start = state_.sessionStartTime, last = state_.lastTickTime;
  if (now - last > SESSION_INTERVAL || last - start > MAX_SESSION_LENGTH) {
    Send(BiEventCommon::SessionEvent{.SessionStartTime = start, .SessionEndTime = last});
    state_.sessionStartTime = now;
  }
  state_.lastTickTime = now;
  Preferences::Shared().SetText(SESSION_STATE_KEY, ToJson(state_));
}

void PlaySessions::OnFocus(bool focused) { SendChange(CommonGameEventType::ApplicationFocus, "focus", focused); }

void PlaySessions::OnPause(bool paused) { SendChange(CommonGameEventType::ApplicationPause, "pause", paused); }

}  // namespace larkmoor
