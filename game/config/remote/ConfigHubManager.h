#pragma once
#include <map>

#include "game/config/remote/ConfigManagerBase.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct CGetSegmentationConfig;
struct SGetSegmentationConfig;

// Asks the server at each login which group the player is in for each module, and for that group's tables. What has
// proved good is kept on the device, so it serves offline, too. Each answer ends in a ConfigHubUpdatedEvent.
class ConfigHubManager : public Manager<ConfigHubManager> {
 public:
  void Register(ConfigManagerBase& module);
  const std::vector<ConfigManagerBase*>& Modules() const { return modules_; }

  void Init();                                 // gives each module what the device has, then asks
  void GetRemoteConfig();                      // if the player is logged in
  void LoadConfig(ConfigManagerBase& module);  // the pinned group's rows, else those of the one that the server named

  int GetGroupIdSpecified(const std::string& guid);  // as the server last named it, or NoGroup
  bool CacheExist(const std::string& guid, int groupId) { return CacheOf(guid).Groups.contains(groupId); }
  void ClearCache(const std::string& guid, const std::string& reason);
  std::map<std::string, std::string> GetStatusInfo() const;  // each module's group

 private:
  struct CacheGroup {
    RECORD(CacheGroup)
    FIELD(MetaData, larkmoor::MetaData);
    FIELD(JsonData, std::string);  // empty: the shipped rows of this group
  };
  struct CacheModule {
    RECORD(CacheModule)
    FIELD(Guid, std::string);
    FIELD(GroupIdSpecified, int) = ConfigManagerBase::NoGroup;
    FIELD(Groups, std::map<int, CacheGroup>);
  };

  CacheModule& CacheOf(const std::string& guid);
  const CacheGroup* FindGroup(const ConfigManagerBase& module, int groupId);
  void Store(ConfigManagerBase& module, CacheGroup group, bool specified);
  void Request(const CGetSegmentationConfig& request);
  void OnAnswer(const SGetSegmentationConfig& reply, bool specified);
  void RequestPinnedGroups();

  std::vector<ConfigManagerBase*> modules_;
  std::map<std::string, CacheModule> caches_;
};

}  // namespace larkmoor
