#pragma once
#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace larkmoor::Activity {

// The bundles that runs of events need. The resource "ui_Easter_v2_MD5.ab" is the bundle "ui/Easter.ab" in the download
// folder; an empty file "ui/Easter.ab.v2" beside it says that this version has arrived.
class ResHotUpdate {
 public:
  bool IsActivityResourcesDownloaded(const std::string& activityId) const { return complete_.contains(activityId); }
  void CheckActivityResState();  // looks at the disk
  void TryPullActivityRes();     // what is missing and not yet on its way

  // Names come from the server: none for one that is malformed, or could lead out of the folder.
  static std::optional<std::filesystem::path> MarkerOf(const std::string& resource);

 protected:
  void SetResources(const std::string& activityId, std::vector<std::string> resources);

 private:
  void Fetch(const std::string& activityId, const std::string& resource);
  void OnFetched(const std::string& resource, bool arrived);

  std::map<std::string, std::vector<std::string>> resources_;  // by run
  std::set<std::string> complete_;                             // runs
  std::set<std::string> underway_;                             // resources
};

}  // namespace larkmoor::Activity
