#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <set>

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "engine/types/Json.h"
#include "game/sdk/assets/VersionInfo.h"

using namespace engine;
using namespace larkmoor;
namespace fs = std::filesystem;

namespace {

// What the build has made something else of.
bool IsRecipe(const std::string& file) {
  const std::set<std::string> endings = {".art", ".svg", ".sound", ".d"};
  return file.starts_with("art/") || endings.contains(fs::path(file).extension());
}

// "atlas/room2" takes atlas/room2.png, atlas/room2-2.png and all of atlas/room2/, but not atlas/room20.png.
bool Fits(const std::string& file, const std::string& path) {
  return file.starts_with(path) && file.size() > path.size() &&
         !std::isalnum(static_cast<unsigned char>(file[path.size()]));
}

std::map<std::string, std::vector<std::string>> FilesByPath(const AssetConfigController& settings,
                                                            const ContentFiles& content) {
  std::map<std::string, std::vector<std::string>> files;
  for (const BundleGroup& group : settings.Groups) {
    for (const std::string& path : group.Paths) files[path];
  }
  for (const std::string& file : content.List("")) {
    if (IsRecipe(file) || file.starts_with("server/")) continue;  // the operator's files are not for players
    std::vector<std::string>* longest = nullptr;  // the map is sorted, so a longer one comes later
    for (auto& [path, members] : files) {
      if (Fits(file, path)) longest = &members;
    }
    if (!longest) throw std::runtime_error("bundles.json names no bundle for " + file);
    longest->push_back(file);
  }
  return files;
}

bool Pack(const fs::path& output, const ContentFiles& content) {
  AssetConfigController settings;
  const JsonResult read = FromJson(settings, content.Read("bundles.json").value_or(""));
  if (!read) {
    Log::Error("bundles.json: " + read.problem);
    return false;
  }
  const auto files = FilesByPath(settings, content);
  VersionInfo list{.Version = settings.RootVersion};
  std::string digests;
  std::set<fs::path> written;
  for (const BundleGroup& group : settings.Groups) {
    VersionItemInfo& bundles = list.ResGroups[group.GroupName];
    bundles.Version = group.Version;
    bundles.UpdateWholeGroup = group.UpdateWholeAB;
    for (const std::string& path : group.Paths) {
      const std::string name = path + ".ab";
      if (files.at(path).empty()) {
        Log::Error("bundles.json: there are no files for " + path);
        return false;
      }
      if (!content.WriteBundle(files.at(path), output / name)) return false;
      written.insert(output / name);
      const std::string bytes = AtomicFile::Read(output / name).value_or("");
      bundles.AssetBundles[name] = {name, Digest::Sha256(bytes), Digest::Md5(bytes)};
      digests += bundles.AssetBundles[name].HashString;
    }
  }
  std::vector<fs::path> old;
  for (const auto& entry : fs::recursive_directory_iterator(output)) {
    if (entry.path().extension() == ".ab" && !written.contains(entry.path())) old.push_back(entry.path());
  }
  for (const fs::path& bundle : old) fs::remove(bundle);
  list.UniqueID = Digest::Md5(digests);
  auto failure = AtomicFile::Write(output / "Version.txt", ToJson(list) + "\n");
  if (!failure) fs::permissions(output / "Version.txt", fs::perms(0644), failure);
  if (failure) Log::Error("can't write the list of bundles: " + failure.message());
  return !failure;
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 3) {
    std::fprintf(stderr,
                 "usage: pack BUNDLES FOLDER...\n"
                 "Packs the content of the folders into bundles, as their bundles.json says, and lists them.\n");
    return 2;
  }
  ContentFiles content;
  for (int i = 2; i < count; ++i) {
    if (!content.AddRoot(arguments[i])) return 1;
  }
  bool packed = false;
  Guarded("packing", [&] { packed = Pack(arguments[1], content); });
  return packed ? 0 : 1;
}
