#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/types/Record.h"
#include "game/core/Manager.h"

namespace larkmoor {

// What a day's adverts must earn, in dollars, for each of the events about it.
struct VezaroAC25Config {
  RECORD(VezaroAC25Config)
  FIELD(app_name, std::string);
  FIELD(platform, std::string) = "android";
  FIELD(country, std::string) = "OTHERS";
  FIELD(thresholds, std::vector<float>) = {0.97f, 0.64f, 0.46f, 0.35f, 0.26f};
};

// The values that the server sets for all players, and the test group of this one. The last that were fetched are kept
// on the device. Those that stand for a file of tables or texts reach the game by ReloadConfigs, which checks them.
class ChangeableConfig : public Manager<ChangeableConfig> {
 public:
  using Values = std::map<std::string, std::string, std::less<>>;

  void Open();  // the player has consented: fetches, and lets others do so

  // Once in each run and then twice a day, unless it is urgent. A failure changes nothing.
  void FetchDataAsync(bool fetchImmediately);
  bool IsFetching() const { return fetching_; }
  bool HasNewRemoteData() const { return fetchedAt_ != 0; }  // in this run

  const Values& All() const { return values_; }
  std::string GetRemoteStringValue(std::string_view key) const;  // empty if there is none
  bool GetRemoteBool(std::string_view key) const;
  VezaroAC25Config GetVezaroAC25Config() const;  // for the player's country

  std::string GetGroups() const;                // the one that was set, else the remote value "group"
  bool IsTargetPlayer() const;                  // one was set, in this run or an earlier one
  void SetGroupId(const std::string& groupId);  // empty: none
  std::string GetGroupsAll() const;             // all that were ever set: "A2,B7"

  void InitImmediately() override;

 private:
  bool Take(std::string_view json);
  void OnFetchSuccess();
  void UpdateGroupsAll(const std::string& groupId);

  Values values_;
  std::string groupId_;
  int64_t fetchedAt_ = 0;
  bool open_ = false, fetching_ = false;
};

}  // namespace larkmoor
