#include "game/sdk/analytics/BIManager.h"

#include <algorithm>
#include <typeinfo>

#include "engine/app/Trace.h"
#include "engine/core/Log.h"
#include "engine/core/MainThread.h"
#include "game/core/Format.h"
#include "game/core/Manager.h"
#include "game/sdk/analytics/BiEventCommon.h"
#include "game/sdk/analytics/CommonEventNames.h"
#include "game/sdk/analytics/ReportQueue.h"
#include "game/sdk/core/RemoteConfigHooks.h"
#include "game/sdk/plugins/AdjustPlugin.h"
#include "game/sdk/plugins/FirebasePlugin.h"
#include "game/sdk/plugins/SDK.h"

namespace larkmoor {
namespace {

using BiEventCommon::Payload;

constexpr int64_t ErrorWindowMilliseconds = 10'000;
constexpr int MaxErrorsInWindow = 10;
constexpr int MaxNestedFailures = 4;
constexpr std::string_view ReportRequest = "CSendEvents";

constexpr std::string_view TrackedMilestones[] = {"GAME_EVENT_PASS_ROOM1",
                                                  "GAME_EVENT_PASS_ROOM2",
                                                  "GAME_EVENT_PASS_ROOM3",
                                                  "GAME_EVENT_PASS_ROOM4",
                                                  "GAME_EVENT_PASS_ROOM5",
                                                  "RV_DIDREWARD_STAGE_1",
                                                  "RV_DIDREWARD_STAGE_2",
                                                  "RV_DIDREWARD_STAGE_3",
                                                  "RV_DIDREWARD_STAGE_4",
                                                  "heart_beat",
                                                  "social_login",
                                                  "purchase",
                                                  "marketing_purchase_probability_most_likely"};

// Our provider of attribution knows a milestone by its plain name. Empty for what is none.
std::string TokenOf(std::string_view name) {
  const std::string plain = PlainReportName(name);
  return std::ranges::any_of(TrackedMilestones, [&](auto known) { return PlainReportName(known) == plain; }) ? plain
                                                                                                             : "";
}

// Keeps a fault that comes in every frame from pushing all else out of the queue.
class ErrorLimit : public Manager<ErrorLimit> {
 public:
  bool Admit() {
    const int64_t now = GameClock().DeviceTime() / ErrorWindowMilliseconds;
    if (std::exchange(window_, now) != now) count_ = 0;
    return ++count_ <= MaxErrorsInWindow;
  }

 private:
  int64_t window_ = 0, count_ = 0;
};

void OnMain(std::function<void()> work) { OnMainThread() ? work() : PostToMain(std::move(work)); }

std::vector<std::string> Texts(const ReportParams& params) {
  std::vector<std::string> texts;
  for (const ReportText& param : params) texts.push_back(param.text);
  return texts;
}

template <class Event>
void Send(Event event, std::string line) {
  Payload payload;
  payload.Event.Set(std::move(event));
  OnMain([payload = std::move(payload), line = std::move(line)] {
    Trace::Tell("service", line);
    BIManager::SendCommonEvent(payload);
  });
}

void SendFailure(const std::exception& failure, std::string_view protocol, int depth) {
  BiEventCommon::ErrorEvent error;
  error.Errno = ReadableTypeName(typeid(failure).name());
  error.LogType = "Exception";
  error.Errmsg = failure.what();
  error.Protocol = protocol;
  Log::Error(Format("Error Type: {0} , Msg : {1}", error.Errno, error.Errmsg));
  OnMain([line = Format("failure {0}: {1}", error.Errno, error.Errmsg)] {  // the outside statistics hear of each
    if (FirebaseState::Instance().Initialized) WriteProviderLog("analytics", line);
  });
  BIManager::SendErrorEvent(std::move(error));
  if (depth == MaxNestedFailures) return;
  try {
    std::rethrow_if_nested(failure);
  } catch (const std::exception& inner) {
    SendFailure(inner, protocol, depth + 1);
  } catch (...) {  // has nothing to tell
  }
}

}  // namespace

void BIManager::SendCommonGameEvent(CommonGameEventType type, const ReportParams& params) {
  BiEventCommon::CommonGameEvent event;
  event.CommonGameEventType = type;
  event.Params = Texts(params);
  Send(std::move(event), std::string(NameOf(type)));  // the params may be tokens or links
}

void BIManager::SendCommonOpsEvent(std::string_view eventType, const ReportText& eventId, CommonOpsEventAction action,
                                   const ReportParams& params) {
  BiEventCommon::CommonOpsEvent event;
  event.EventType = eventType;
  event.EventId = eventId.text;
  event.EventAction = action;
  event.Params = Texts(params);
  Send(std::move(event), Format("{0} {1}", eventType, NameOf(action)) + Listed(params));
}

void BIManager::SendCommonMonetizationAdEvent(CommonMonetizationAdEventType type, std::string_view placement,
                                              CommonMonetizationAdEventFailedReason reason,
                                              const ReportParams& params) {
  BiEventCommon::CommonMonetizationAdEvent event;
  event.MonetizationEventType = type;
  event.Placement = placement;
  event.Reason = reason;
  event.Params = Texts(params);
  Send(std::move(event), Format("{0} {1}, reason {2}", NameOf(type), placement, int(reason)));
}

void BIManager::SendCommonMonetizationAdEvent(CommonMonetizationAdEventType type,
                                              CommonMonetizationAdEventPlacement placement,
                                              CommonMonetizationAdEventFailedReason reason,
                                              const ReportParams& params) {
  SendCommonMonetizationAdEvent(type, NameOf(placement), reason, params);
}

void BIManager::SendCommonMonetizationIAPEvent(CommonMonetizationIAPEventType type, std::string_view placement,
                                               CommonMonetizationIAPEventFailedReason reason,
                                               std::string_view productId, std::string_view transactionId,
                                               const ReportParams& params) {
  BiEventCommon::CommonMonetizationIAPEvent event;
  event.MonetizationEventType = type;
  event.Placement = placement;
  event.Reason = reason;
  event.ProductId = productId;
  event.TransctionId = transactionId;
  event.Params = Texts(params);
  Send(std::move(event), Format("{0} {1}", NameOf(type), productId));
}

void BIManager::SendDebugEvent(const ReportExtras& infos) {
  BiEventCommon::DebugEvent event;
  for (const auto& [name, value] : infos) event.Infos[name] = value.text;
  Send(std::move(event), "DebugEvent");
}

void BIManager::SendCommonEvent(const Payload& payload) { SendEvent(BiEventCommon::PayloadType, ToWire(payload)); }

void BIManager::SendErrorEvent(std::string_view kind, std::string_view message) {
  BiEventCommon::ErrorEvent error;
  error.Errno = kind;
  error.Errmsg = message;
  SendErrorEvent(std::move(error));
}

void BIManager::SendErrorEvent(BiEventCommon::ErrorEvent error) {
  OnMain([error = std::move(error)] {
    if (ErrorLimit::Instance().Admit()) Send(error, "ErrorEvent " + error.Errno);
  });
}

void BIManager::SendException(const std::exception& failure, std::string_view protocol) {
  if (protocol != ReportRequest) SendFailure(failure, protocol, 0);  // or each failed report would make another
}

void BIManager::onThirdPartyTracking(std::string_view name) {
  if (TokenOf(name).empty()) return;
  OnMain([name = std::string(name)] {
    const SDK& sdk = SDK::GetInstance();
    if (sdk.firebasePlugin) sdk.firebasePlugin->TrackEvent(name, 0, "{}");
    if (sdk.adjustPlugin) sdk.adjustPlugin->TrackEventWithToken(TokenOf(name));
  });
}

FILL_HOOK(RemoteConfigHooks::AttributionToken, TokenOf);

void BIManager::SendEvent(std::string_view payloadType, std::string payload) {
  OnMain([type = std::string(payloadType), payload = std::move(payload)] {
    Entered()(type, payload);
    ReportQueue::Instance().Add(type, payload);
  });
}

Signal<std::string_view, std::string_view>& BIManager::Entered() {
  static Signal<std::string_view, std::string_view> entered;
  return entered;
}

void BIManager::LocalBackupImmediately() { ReportQueue::Instance().SaveToLocal(); }

}  // namespace larkmoor
