#include "game/sdk/assets/AppVersionCheck.h"

#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/core/TextParse.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/TorvelNativeBridge.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Others.h"

namespace larkmoor {
namespace {

constexpr double GoodFor = 86400;  // seconds
constexpr char WaitKey[] = "CheckAppVersionWaitTime";
constexpr const char* ResultNames[] = {"Newest", "Suggested", "Force"};

Json Unquoted(const Json& value) { return value.IsString() ? Json::Parse(value.AsString()) : value; }

Routine CallAfter(float seconds, Callback<> callback) {
  if (seconds > 0) co_await RealSeconds{seconds};
  callback();
}

}  // namespace

AppUpdateResult AppVersionCheck::Judge(std::string_view json, int versionCode) {
  const Json oldest = Json::Parse(json), force = Unquoted(oldest["force"]);
  if (versionCode >= Unquoted(oldest["google"]).AsInt()) return AppUpdateResult::Newest;
  return Unquoted(force["google"]).AsBool() ? AppUpdateResult::Force : AppUpdateResult::Suggested;
}

bool AppVersionCheck::IsDue() const {
  const VersionManager& versions = VersionManager::Instance();
  return !versions.OfflineMode && !versions.ProtectMode() && (asked_ < 0 || GameClock().Time() - asked_ >= GoodFor);
}

void AppVersionCheck::CheckAppVersion(Callback<AppUpdateResult> callback, float nextWaitTimeWhenForce) {
  if (!IsDue()) return callback(versionStatus_);
  const auto waiting = std::make_shared<Callback<AppUpdateResult>>(std::move(callback));
  const Callback<> answer{this, [this, waiting] { std::exchange(*waiting, {})(versionStatus_); }};
  Ask(answer, nextWaitTimeWhenForce);
  Start(CallAfter(Preferences::Shared().GetFloat(WaitKey), answer));
}

void AppVersionCheck::Ask(Callback<> onEnd, float nextWaitTimeWhenForce) {
  asked_ = GameClock().Time();
  BIManager::SendCommonGameEvent(CommonGameEventType::CheckUpdateStart);
  const auto onReply = [=, this](const SGetConfig& reply) {
    versionStatus_ = Judge(reply.Config ? reply.Config->Json : "", TorvelNativeBridge::GetVersionCode());
    EventManager::Trigger(CheckUpdateEvent{versionStatus_});
    BIManager::SendCommonGameEvent(CommonGameEventType::CheckUpdateSuccess, {ResultNames[int(versionStatus_)]});
    Preferences::Shared().SetFloat(WaitKey, versionStatus_ == AppUpdateResult::Force ? nextWaitTimeWhenForce : 0);
    onEnd();
  };
  const auto onError = [=, this](const ApiError& error) {
    Log::Info("check version get config failed with " + error.Text());
    versionStatus_ = AppUpdateResult::Newest;
    BIManager::SendCommonGameEvent(CommonGameEventType::CheckUpdateFailure, {ToString(error.code), error.message});
    onEnd();
  };
  APIManager::Instance().Send(CGetConfig{.Route = "minSupportAppVer"}, {this, onReply}, onError);
}

}  // namespace larkmoor
