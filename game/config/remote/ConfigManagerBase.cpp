#include "game/config/remote/ConfigManagerBase.h"

#include "game/config/remote/ConfigHubManager.h"
#include "game/core/Format.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {

void ConfigManagerBase::Init() {
  ConfigHubManager& hub = ConfigHubManager::Instance();
  hub.Register(*this);
  tables_.Use({});
  const int pinned = GetCacheGroupId();
  if (pinned != NoGroup && !hub.CacheExist(Guid, pinned) && !HasGroup(pinned))
    ClearCache(Format("the group({0}) is not available, remove it.", pinned));
}

const StorageConfigHub* ConfigManagerBase::GetCache() const {
  const StorageConfigHub* pin = CommonSave().configHub.Find(Guid);
  if (!pin) return nullptr;
  if (pin->versionAndroid < VersionMin) {
    ClearCache(Format("version out of date, remove it.(v{0} < v{1})", *pin->versionAndroid, VersionMin));
  } else if (pin->duration > 0 && Utils::TotalMilliseconds() - pin->createTime > pin->duration) {
    ClearCache("version out of time, remove it.");
  }
  return CommonSave().configHub.Find(Guid);
}

void ConfigManagerBase::ClearCache(const std::string& reason) const {
  if (!CommonSave().configHub.Has(Guid)) return;
  CommonSave().configHub.Remove(Guid);
  Log::Info("ConfigHub -> remove cacheL2:[" + Guid + "] - " + reason);
}

void ConfigManagerBase::Pin(const MetaData& rows, int64_t duration) {
  if (duration == 0) return;
  StorageConfigHub& pin = CommonSave().configHub.GetOrAdd(Guid);
  pin.module = Guid;
  pin.versionIOS = rows.VersionIOS;
  pin.versionAndroid = rows.VersionAndroid;
  pin.userGroup = rows.GroupId;
  pin.createTime = Utils::TotalMilliseconds();
  pin.duration = duration;
}

// Shipped rows aren't pinned: every new player would be, before the server has had its say.
void ConfigManagerBase::UseCache(int64_t duration) {
  if (IsRemote() && !GetCache()) Pin(metaData_, duration);
}

void ConfigManagerBase::UpdateCache(int64_t duration) {
  ClearCache("remove cache when update it manually.");
  ConfigHubManager::Instance().LoadConfig(*this);
  UseCache(duration);
}

int ConfigManagerBase::GetCacheGroupId() const {
  const StorageConfigHub* pin = GetCache();
  return pin ? *pin->userGroup : NoGroup;
}

bool ConfigManagerBase::IsGroupIdChanged() const {
  const int pinned = GetCacheGroupId(), named = ConfigHubManager::Instance().GetGroupIdSpecified(Guid);
  return pinned != NoGroup && named != NoGroup && pinned != named;
}

std::string ConfigManagerBase::GetModuleString() const {
  return Format("[{0} - version<i({1})/a({2})> group<current({3})/remote({4})/cache({5})>]", Guid, metaData_.VersionIOS,
                metaData_.VersionAndroid, GroupId(), ConfigHubManager::Instance().GetGroupIdSpecified(Guid),
                GetCacheGroupId());
}

}  // namespace larkmoor
