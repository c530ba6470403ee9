#pragma once
#include <string>

#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"

namespace larkmoor {

struct StorageConfigHub;

// Which rows a module has. Only the second version is ever compared.
struct MetaData {
  RECORD(MetaData)
  FIELD(VersionIOS, int) = 0;
  FIELD(VersionAndroid, int) = 0;
  FIELD(GroupId, int) = 0;
};

// A file of tables that the server hands out for each group of players; the shipped one serves where it has none.
// A feature that must not change its rows halfway pins the group, in the save.
class ConfigManagerBase {
 public:
  static constexpr int DefaultGroupId = 0, NoGroup = -1;
  static constexpr int64_t ForEver = -1;

  const std::string Guid;
  const int VersionMin;  // older rows are no good for this game

  void Init();  // makes it known to the hub

  int GroupId() const { return metaData_.GroupId; }  // whose rows it has
  bool IsRemote() const { return tables_.ConfigFromRemote; }

  // For so many milliseconds; 0 pins nothing.
  void UseCache(int64_t duration = ForEver);     // pins the group of the server's rows, unless one is pinned
  void UpdateCache(int64_t duration = ForEver);  // pins the one that the server names now, and takes its rows
  void ClearCache(const std::string& reason) const;
  int GetCacheGroupId() const;    // the pinned one, or NoGroup
  bool IsGroupIdChanged() const;  // the server names another than that

  std::string GetModuleString() const;  // for logs and testers

 protected:
  ConfigManagerBase(ConfigModule& tables, std::string guid, int versionMin)
      : Guid(std::move(guid)), VersionMin(versionMin), tables_(tables) {}
  ~ConfigManagerBase() = default;

  virtual bool HasGroup(int groupId) const = 0;  // asked while it has the shipped rows

  // Those of the player's group. The server sends no others, whatever number they bear.
  template <class Row>
  std::vector<const Row*> OfGroup(const ConfigTable<Row>& table) const {
    std::vector<const Row*> rows;
    for (const Row& row : table) {
      if (IsRemote() || row.UserGroup == GroupId()) rows.push_back(&row);
    }
    return rows;
  }

 private:
  friend class ConfigHubManager;
  const StorageConfigHub* GetCache() const;  // removes one that has run out
  void Pin(const MetaData& rows, int64_t duration);
  MetaData GetMetaDataDefault(int groupId = DefaultGroupId) const { return {VersionMin, VersionMin, groupId}; }

  ConfigModule& tables_;
  MetaData metaData_;
};

}  // namespace larkmoor
