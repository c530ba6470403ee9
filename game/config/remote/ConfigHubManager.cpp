#include "game/config/remote/ConfigHubManager.h"

#include <algorithm>

#include "engine/app/Trace.h"
#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/core/Format.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/analytics/ReportSnapshot.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/RemoteConfigHooks.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/RemoteConfig.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {
namespace {

constexpr int NoGroup = ConfigManagerBase::NoGroup;

std::string GetCacheModuleKey(const std::string& guid) { return "ConfigHub_" + guid; }

}  // namespace

void ConfigHubManager::Register(ConfigManagerBase& module) {
  if (std::ranges::count(modules_, &module) == 0) modules_.push_back(&module);
}

void ConfigHubManager::Init() {
  for (ConfigManagerBase* module : modules_) LoadConfig(*module);
  GetRemoteConfig();
}

void ConfigHubManager::LoadConfig(ConfigManagerBase& module) {
  const int pinned = module.GetCacheGroupId();
  const int wanted = pinned != NoGroup ? pinned : GetGroupIdSpecified(module.Guid);
  const CacheGroup* group = FindGroup(module, wanted);
  if (module.tables_.Use(group ? group->JsonData : "")) {
    module.metaData_ = group->MetaData;
  } else {
    module.metaData_ = module.GetMetaDataDefault(module.HasGroup(wanted) ? wanted : module.DefaultGroupId);
  }
  Trace::Tell("config", module.GetModuleString());
}

std::map<std::string, std::string> ConfigHubManager::GetStatusInfo() const {
  std::map<std::string, std::string> groups;
  for (const ConfigManagerBase* module : modules_) groups[module->Guid] = std::to_string(module->GroupId());
  return groups;
}

// --- What the device keeps

ConfigHubManager::CacheModule& ConfigHubManager::CacheOf(const std::string& guid) {
  const auto [known, isNew] = caches_.try_emplace(guid);
  CacheModule& cache = known->second;
  if (isNew && !FromJson(cache, Utils::ReadFromLocal(GetCacheModuleKey(guid), "{}"))) ClearCache(guid, "damaged.");
  return cache;
}

void ConfigHubManager::ClearCache(const std::string& guid, const std::string& reason) {
  caches_[guid] = {};
  Preferences::Shared().Delete(GetCacheModuleKey(guid));
  Log::Info("ConfigHub -> remove cacheL1:[" + guid + "] - " + reason);
}

int ConfigHubManager::GetGroupIdSpecified(const std::string& guid) { return CacheOf(guid).GroupIdSpecified; }

const ConfigHubManager::CacheGroup* ConfigHubManager::FindGroup(const ConfigManagerBase& module, int groupId) {
  if (!CacheExist(module.Guid, groupId)) return nullptr;
  const CacheGroup& group = CacheOf(module.Guid).Groups[groupId];
  const int version = group.MetaData.VersionAndroid;
  if (version >= module.VersionMin) return &group;
  ClearCache(module.Guid, Format("version out of date.(v{0} < v{1})", version, module.VersionMin));
  return nullptr;
}

// Tries the rows out on the module, which must be loaded anew afterwards.
void ConfigHubManager::Store(ConfigManagerBase& module, CacheGroup group, bool specified) {
  const int id = group.MetaData.GroupId;
  const CacheGroup* held = FindGroup(module, id);
  if (group.MetaData.VersionAndroid < (held ? held->MetaData.VersionAndroid : module.VersionMin)) return;
  if (!group.JsonData.empty() && !module.tables_.Use(group.JsonData)) return;

  CacheModule& cache = CacheOf(module.Guid);
  cache.Guid = module.Guid;
  cache.Groups[id] = std::move(group);
  if (specified) cache.GroupIdSpecified = id;
  Utils::SaveToLocal(GetCacheModuleKey(module.Guid), ToJson(cache));
}

// --- What the server says

void ConfigHubManager::GetRemoteConfig() {
  CGetSegmentationConfig request;
  for (const ConfigManagerBase* module : modules_) request.ConfigKey.push_back(module->Guid);
  Request(request);
}

// A save from another device may have pinned a group whose rows this one has never seen.
void ConfigHubManager::RequestPinnedGroups() {
  CGetSegmentationConfig request;
  for (const ConfigManagerBase* module : modules_) {
    const int pinned = module->GetCacheGroupId();
    if (pinned == NoGroup || CacheExist(module->Guid, pinned)) continue;
    request.ConfigKey.push_back(module->Guid);
    request.ConfigGroupId[module->Guid] = pinned;
  }
  Request(request);
}

void ConfigHubManager::Request(const CGetSegmentationConfig& request) {
  if (request.ConfigKey.empty() || !APIManager::Instance().HasLogin()) return;
  const bool specified = request.ConfigGroupId.empty();
  APIManager::Instance().Send(
      request, {this, [=, this](const SGetSegmentationConfig& reply) { OnAnswer(reply, specified); }},
      [](const ApiError& error) {
        BIManager::SendCommonGameEvent(CommonGameEventType::UserGroupConfigFailure, {error.message});
        Log::Warning("### SGetSegmentationConfig response Error ###" + error.Text());
      });
}

void ConfigHubManager::OnAnswer(const SGetSegmentationConfig& reply, bool specified) {
  if (specified) CommonSave().campaignTypeCode = reply.CampaignTypeCode;
  for (const auto& [guid, groupId] : reply.GroupIdData) {
    CommonSave().remoteGroupIdDatas.Set(guid, groupId);
    BIManager::SendCommonGameEvent(CommonGameEventType::UserGroupConfigSuccess, {guid, groupId});

    const auto module = std::ranges::find(modules_, guid, &ConfigManagerBase::Guid);
    const auto version = reply.VersionCode.find(guid);
    const auto tables = reply.ConfigData.find(guid);
    if (module == modules_.end()) {
      Log::Warning("ConfigHub -> the " + guid + " is unregister when initial from server.");
    } else if (version != reply.VersionCode.end()) {
      const MetaData rows{int(version->second.IosVersion), int(version->second.AndroidVersion), int(groupId)};
      Store(**module, {rows, tables == reply.ConfigData.end() ? "" : tables->second}, specified);
      LoadConfig(**module);
    }
  }
  EventManager::Trigger(ConfigHubUpdatedEvent{});
  if (specified) RequestPinnedGroups();
}

FILL_HOOK(RemoteConfigHooks::OnLoginSuccess, [] { ConfigHubManager::Instance().GetRemoteConfig(); });
FILL_HOOK(ReportSnapshot::UserGroups, [] { return ConfigHubManager::Instance().GetStatusInfo(); });

}  // namespace larkmoor
