#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>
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
  // Some lie in a library that several games share: in which, and where there.
  FIELD(FromOutside, bool) = false;
  FIELD(AssetBundleNameOutside, std::string);
  FIELD(AssetBundlePathOutside, std::string);
};

// Where one state of such a library lies.
struct ResPublicLibraryCommit {
  RECORD(ResPublicLibraryCommit)
  FIELD(CustomName, std::string);
  FIELD(Res_Server_URL_Release, std::string);
  FIELD(Commit, std::string);

  std::string UrlOf(const std::string& place) const {
    return Res_Server_URL_Release + "/android/" + Commit + "/v10000_0_1/" + place;
  }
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
  FIELD(ResPublicLibraryCommits, std::vector<ResPublicLibraryCommit>);

  const AssetBundleInfo* Find(const std::string& group, const std::string& bundle) const {
    const auto found = ResGroups.find(group);
    if (found == ResGroups.end()) return nullptr;
    const auto info = found->second.AssetBundles.find(bundle);
    return info == found->second.AssetBundles.end() ? nullptr : &info->second;
  }
};

// Atlases lie in bundles of their own beside the others: "rooms/room3.ab" has "rooms/room3-hd.ab" and, for devices with
// little memory, "rooms/room3-sd.ab". A device fetches one of the two.
namespace AtlasBundle {

constexpr std::string_view Large = "-hd", Small = "-sd";
std::string Beside(std::string_view bundle, bool small);

}  // namespace AtlasBundle

// What a designer writes about them, in content/bundles.json.

// Where the tables name the music of each room or map.
struct MusicColumn {
  RECORD(MusicColumn)
  FIELD(File, std::string);
  FIELD(Table, std::string);  // if the file has several
  FIELD(Id, std::string);
  FIELD(Column, std::string);
};

// A bundle for each room, map or world that has templates; "{0}" stands for its number. With the templates go the
// atlases and the music that nothing else names.
struct BundlePrototype {
  RECORD(BundlePrototype)
  FIELD(Bundle, std::string);
  FIELD(Templates, std::string);  // a file or a folder
  FIELD(Tables, std::string);     // what these name is its own, too; they themselves stay with the other tables
  FIELD(Music, std::optional<MusicColumn>);
  FIELD(InInitialPacket, std::vector<int>);  // those that come with the game

  static std::string Fill(std::string pattern, int number) {
    const size_t place = pattern.find("{0}");
    return place == pattern.npos ? pattern : pattern.replace(place, 3, std::to_string(number));
  }
};

struct BundleGroup {
  RECORD(BundleGroup)
  FIELD(GroupName, std::string);
  FIELD(Version, std::string);
  FIELD(UpdateWholeAB, bool) = false;
  // Each becomes a bundle: a folder, or the beginning of names in one. What several fit goes to the longest.
  FIELD(Paths, std::vector<std::string>);
  FIELD(Each, std::optional<BundlePrototype>);
};

struct AssetConfigController {
  RECORD(AssetConfigController)
  FIELD(RootVersion, std::string) = "v1_0_0";
  FIELD(VersionCode, int) = 1;  // names the list on the server
  FIELD(Groups, std::vector<BundleGroup>);

  static const AssetConfigController& Instance();
  std::string BundleOf(const std::string& group, int number) const;  // "rooms/room3.ab"
  std::string RemoteVersionFileName() const { return "Version." + std::to_string(VersionCode) + ".txt"; }
};

}  // namespace larkmoor
