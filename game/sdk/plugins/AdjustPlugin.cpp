#include "game/sdk/plugins/AdjustPlugin.h"

#include "game/core/Format.h"
#include "game/core/TextParse.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/core/RemoteConfigHooks.h"
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {
namespace {

std::string TextOf(const Json& value) { return value.IsString() ? value.AsString() : value.Text(); }

// None if the purchase isn't described whole; nothing for one that was only a test.
std::optional<std::string> RevenueOf(const Json& purchase) {
  const auto price = CommonUtils::ParseExactly<double>(TextOf(purchase["price"]));
  if (!price || !purchase.Has("currency") || !purchase.Has("transactionId") || !purchase.Has("isTest")) return {};
  return purchase["isTest"].AsBool() ? "" : Format(" revenue={0:0.##} {1}", *price, TextOf(purchase["currency"]));
}

}  // namespace

void AdjustPlugin::Initialize() {
  config_ = PluginsInfoManager::Instance().GetPluginConfig<AdjustConfigInfo>(Key).value();
  m_PluginDefine = {config_.appToken, Key, "1.0"};
}

void AdjustPlugin::Send(std::string_view what) const {
  std::string line(what);
  for (const auto& [key, value] : parameters_) line += Format(" {0}={1}", key, value);
  WriteProviderLog("attribution", line);
}

void AdjustPlugin::TrackEvent(std::string_view eventName, int64_t, std::string_view info) {
  std::string line = GetTrackerToken(eventName);
  if (line.empty()) return Log::Warning(Format("config not contain the event : {0}", eventName));
  const Json details = Json::Parse(info);
  const auto revenue = eventName == "purchase" ? RevenueOf(details) : "";
  if (!details.IsObject() || !revenue) return Log::Warning(Format("{0}: send event invalid json", eventName));

  for (const auto& [key, value] : details.Members()) line += Format(" {0}={1}", key, TextOf(value));
  Send(line + *revenue);
}

void AdjustPlugin::TrackAdRevenue(double revenue, std::string_view network, std::string_view adUnit,
                                  std::string_view placement) {
  if (revenue < 0) return;
  std::string line = Format("ad_revenue {0:0.######} USD", revenue);
  for (const auto& [key, value] : {std::pair{"network", network}, {"unit", adUnit}, {"placement", placement}}) {
    if (!value.empty()) line += Format(" {0}={1}", key, value);
  }
  Send(line);
}

void AdjustPlugin::SetPushToken(std::string_view token) {
  if (!token.empty()) parameters_["pushToken"] = "set";  // a log is no place for it
}

std::string AdjustPlugin::GetTrackerToken(std::string_view name) const {
  const std::string token = config_.GetValue(name);
  return token.empty() ? RemoteConfigHooks::AttributionToken(name) : token;
}

std::string AdjustPlugin::GetTrackerUrl(std::string_view name) const {
  return config_.trackerAddress + GetTrackerToken(name);
}

void AdjustPlugin::OnAttributionChanged(Attribution attribution) {
  Log::Info("Attribution changed!");
  if (attribution.trackerName == "Invite" && !attribution.clickLabel.empty()) inviteCode_ = attribution.clickLabel;
  attribution_ = std::move(attribution);
  BIManager::SendCommonGameEvent(CommonGameEventType::AdjustIdUpdated, {attribution_->adid});
}

void AdjustPlugin::ShareWith(StorageCommon& save) {
  if (save.playerId != 0) SetSessionParameter("playerId", std::to_string(save.playerId));
  SetPushToken(*save.firebaseInstanceId);
  if (!attribution_) return;

  const auto fill = [](auto& field, const std::string& value) {
    if (field->empty()) field = value;
  };
  fill(save.adjustId, attribution_->adid);
  fill(save.inviteCode, inviteCode_);
  fill(save.marketing.tracker, attribution_->trackerName);
  fill(save.marketing.network, attribution_->network);
  fill(save.marketing.campaign, attribution_->campaign);
  fill(save.marketing.adGroup, attribution_->adgroup);
  fill(save.marketing.creative, attribution_->creative);
  fill(save.marketing.clickLabel, attribution_->clickLabel);
}

}  // namespace larkmoor
