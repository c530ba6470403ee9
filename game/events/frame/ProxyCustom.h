#pragma once
#include <map>
#include <memory>
#include <vector>

#include "game/events/frame/ActivityEntity.h"

namespace larkmoor::Activity {

ENUM(eCustomStatus, None, Novice, NonNovice)

// Schedules the runs that each player has of their own, from the tables "group" and "entity". A group opens after so
// many days with a login and hands out its rows one after the other, each once. A novice stays one until the novices'
// groups are through.
class ProxyCustom {
 public:
  void Init();  // from the save; runs that the tables no longer know are dropped
  void Dispose() { runs_.clear(); }

  // Both answer whether there is a new run, which the server has to name.
  bool Update();
  bool OnRunClosed();

  std::map<std::string, std::string> GetActivityCustom() const;  // runs that aren't over: their user data by type
  const EntityCustom* Find(const std::string& storageKey) const;
  std::shared_ptr<EntityBase> GetEntity(const ResActivity& record) const;  // none, with a line in the log, if unknown

  static bool IsActivityValid(const std::string& type);                   // it has a row in "define"
  static bool CheckOpenType(ActivityMode mode, const std::string& type);  // the player meets that row's conditions
  static eCustomStatus Status();
  void UpdateStatus() const;

 private:
  using Row = ActivityConfig::Entity;

  bool UpdateEntity();
  const Row* NextRow(int groupId) const;
  bool IsComplete(int groupId) const;
  EntityCustom* RunOf(const Row& row) const;

  std::vector<std::shared_ptr<EntityCustom>> runs_;  // the oldest first
};

}  // namespace larkmoor::Activity
