#include "game/config/remote/ChangeableConfig.h"

#include "engine/platform/Preferences.h"
#include "game/config/remote/RemoteText.h"
#include "game/sdk/analytics/ReportFacts.h"
#include "game/sdk/analytics/ReportSnapshot.h"
#include "game/sdk/core/RemoteConfigHooks.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/plugins/AdjustPlugin.h"
#include "game/sdk/plugins/FirebasePlugin.h"
#include "game/sdk/plugins/SDK.h"
#include "game/sdk/protocol/Account.h"
#include "game/sdk/protocol/Others.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {
namespace {

constexpr char ValuesKey[] = "remote_config";  // the request's route, and the preference
constexpr char GroupKey[] = "group", AllGroupsKey[] = "groupAll", ThresholdsKey[] = "vezaro_configs";
constexpr char LikelyPayerKey[] = "marketing_purchase_probability_most_likely";
constexpr int64_t FreshMilliseconds = 12 * 60 * 60'000;

ChangeableConfig& Config() { return ChangeableConfig::Instance(); }
std::string TestGroup() { return Config().IsTargetPlayer() ? Config().GetGroups() : ""; }

}  // namespace

void ChangeableConfig::InitImmediately() { Take(Utils::ReadFromLocal(ValuesKey)); }

void ChangeableConfig::Open() {
  open_ = true;
  FetchDataAsync(true);
}

void ChangeableConfig::FetchDataAsync(bool fetchImmediately) {
  const bool fresh = HasNewRemoteData() && std::abs(Utils::TotalMilliseconds() - fetchedAt_) < FreshMilliseconds;
  if (!open_ || fetching_ || (fresh && !fetchImmediately) || !APIManager::Instance().HasNetwork()) return;
  fetching_ = true;
  const auto onReply = [this](const SGetConfig& reply) {
    fetching_ = false;
    if (!reply.Config || !Take(reply.Config->Json)) return Log::Warning("the remote configuration is no JSON object");
    Utils::SaveToLocal(ValuesKey, reply.Config->Json);
    OnFetchSuccess();
  };
  const auto onError = [this](const ApiError& error) {
    fetching_ = false;
    Log::Warning("no remote configuration: " + error.Text());
  };
  APIManager::Instance().Send(CGetConfig{.Route = ValuesKey}, {this, onReply}, {this, onError});
}

bool ChangeableConfig::Take(std::string_view json) {
  const Json given = Json::Parse(json);
  if (!given.IsObject()) return false;
  values_.clear();
  for (const auto& [key, value] : given.Members()) values_[key] = RemoteText::Of(value);
  return true;
}

void ChangeableConfig::OnFetchSuccess() {
  fetchedAt_ = std::max<int64_t>(Utils::TotalMilliseconds(), 1);
  groupId_ = GetGroups();
  if (const auto& statistics = SDK::GetInstance().firebasePlugin; statistics && GetRemoteBool(LikelyPayerKey))
    statistics->TrackEvent("prediction_payer", 0, "{}");
  if (groupId_.empty() || !APIManager::Instance().HasLogin()) return;  // a login asks for the group by itself
  const auto onGroups = [this](const SGetTestGroups& reply) {
    if (!reply.GroupIds.empty()) SetGroupId(reply.GroupIds.front());
  };
  APIManager::Instance().Send(CGetTestGroups{.GroupId = groupId_}, {this, onGroups},
                              [](const ApiError& error) { Log::Warning("no test group: " + error.Text()); });
}

std::string ChangeableConfig::GetRemoteStringValue(std::string_view key) const {
  const auto value = values_.find(key);
  return value == values_.end() ? "" : value->second;
}

bool ChangeableConfig::GetRemoteBool(std::string_view key) const {
  return RemoteText::AsBool(GetRemoteStringValue(key), false);
}

VezaroAC25Config ChangeableConfig::GetVezaroAC25Config() const {
  std::map<std::string, std::map<std::string, VezaroAC25Config>> countries;
  if (!FromJson(countries, GetRemoteStringValue(ThresholdsKey))) return {};
  const std::string own = RemoteText::Upper(*CommonSave().country);
  return countries[countries.contains(own) ? own : "OTHERS"]["android"];
}

std::string ChangeableConfig::GetGroups() const { return groupId_.empty() ? GetRemoteStringValue(GroupKey) : groupId_; }

bool ChangeableConfig::IsTargetPlayer() const { return !Preferences::Shared().GetText(GroupKey).empty(); }

void ChangeableConfig::SetGroupId(const std::string& groupId) {
  groupId_ = groupId;
  if (groupId.empty()) return Preferences::Shared().Delete(GroupKey);
  Preferences::Shared().SetText(GroupKey, groupId);
  if (const auto& attribution = SDK::GetInstance().adjustPlugin) attribution->SetPartnerParameter("abtests", groupId);
  UpdateGroupsAll(groupId);
}

std::string ChangeableConfig::GetGroupsAll() const { return Preferences::Shared().GetText(AllGroupsKey); }

void ChangeableConfig::UpdateGroupsAll(const std::string& groupId) {
  std::string all = GetGroupsAll();
  if (("," + all + ",").find("," + groupId + ",") != all.npos) return;
  all += (all.empty() ? "" : ",") + groupId;
  Log::Info("ABTest: Add new group:" + groupId + ", all group:" + all);
  Preferences::Shared().SetText(AllGroupsKey, all);
}

FILL_HOOK(RemoteConfigHooks::GetGroups, [] { return Config().GetGroups(); });
FILL_HOOK(RemoteConfigHooks::SetGroupId, [](const std::string& groupId) { Config().SetGroupId(groupId); });
FILL_HOOK(RemoteConfigHooks::FetchDataAsync, [] { Config().FetchDataAsync(false); });
FILL_HOOK(RemoteConfigHooks::GetRemoteBool, [](std::string_view key) { return Config().GetRemoteBool(key); });
FILL_HOOK(RemoteConfigHooks::AdRevenueThresholds, [] { return Config().GetVezaroAC25Config().thresholds; });
FILL_HOOK(ReportSnapshot::TestGroup, TestGroup);
FILL_HOOK(ReportFacts::UserGroup, [] { return Config().GetGroups(); });

}  // namespace larkmoor
