#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/types/Record.h"

namespace larkmoor {

// The list of all bundles of a version of the content. One lies beside the bundles that the game was shipped with, one
// among those that were downloaded, and the newest on the server.

struct AssetBundleInfo {
  RECORD(AssetBundleInfo)
  FIELD(AssetBundleName, std::string);
  FIELD(HashString, std::string);  // of what is in it: equal ones need no download
  FIELD(Md5, std::string);         // of the file
};

struct VersionItemInfo {
  RECORD(VersionItemInfo)
  FIELD(AssetBundles, std::map<std::string, AssetBundleInfo>);  // by name
  FIELD(Version, std::string);
  FIELD(UpdateWholeGroup, bool) = false;  // they fit only each other
};

struct VersionInfo {
  RECORD(VersionInfo)
  FIELD(Version, std::string);  // "v1_0_0"
  FIELD(ResGroups, std::map<std::string, VersionItemInfo>);
  FIELD(UniqueID, std::string);  // differs whenever the content does

  const AssetBundleInfo* Find(const std::string& group, const std::string& bundle) const {
    const auto found = ResGroups.find(group);
    if (found == ResGroups.end()) return nullptr;
    const auto info = found->second.AssetBundles.find(bundle);
    return info == found->second.AssetBundles.end() ? nullptr : &info->second;
  }
};

// What a designer writes about them, in content/bundles.json.

struct BundleGroup {
  RECORD(BundleGroup)
  FIELD(GroupName, std::string);
  FIELD(Version, std::string);
  FIELD(UpdateWholeAB, bool) = false;
  // Each becomes a bundle: a folder, or the beginning of names in one. What several fit goes to the longest.
  FIELD(Paths, std::vector<std::string>);
};

struct AssetConfigController {
  RECORD(AssetConfigController)
  FIELD(RootVersion, std::string) = "v1_0_0";
  FIELD(VersionCode, int) = 1;  // names the list on the server
  FIELD(Groups, std::vector<BundleGroup>);

  static const AssetConfigController& Instance();
};

}  // namespace larkmoor
