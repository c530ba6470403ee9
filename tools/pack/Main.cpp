#include <cstdio>
#include <filesystem>
#include <set>

#include "engine/core/Log.h"
#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "engine/types/Json.h"
#include "tools/pack/BundlePlan.h"

using namespace engine;
using namespace larkmoor;
namespace fs = std::filesystem;

namespace {

void WriteForAll(const fs::path& file, std::string_view bytes) {
  if (const auto failure = AtomicFile::Write(file, bytes)) throw fs::filesystem_error("can't write", file, failure);
  fs::permissions(file, fs::perms(0644));
}

void RemoveOtherBundles(const fs::path& folder, const std::set<fs::path>& wanted) {
  std::vector<fs::path> old;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.path().extension() == ".ab" && !wanted.contains(entry.path())) old.push_back(entry.path());
  }
  for (const fs::path& bundle : old) fs::remove(bundle);
}

// Players would get it as it is, and their games might not even start.
void CheckJson(const std::string& file, const ContentFiles& content) {
  std::string problem;
  if (file.ends_with(".json")) Json::Parse(content.Read(file).value_or(""), &problem);
  if (!problem.empty()) throw std::runtime_error(file + ": " + problem);
}

void Pack(const fs::path& shipped, const fs::path& server, const ContentFiles& content) {
  AssetConfigController settings;
  const JsonResult read = FromJson(settings, content.Read("bundles.json").value_or(""));
  if (!read) throw std::runtime_error("bundles.json: " + read.problem);

  VersionInfo list{.Version = settings.RootVersion};
  for (const BundleGroup& group : settings.Groups)
    list.ResGroups[group.GroupName] = {.Version = group.Version, .UpdateWholeGroup = group.UpdateWholeAB};
  const auto plan = PlanBundles(settings, content);
  for (const auto& [path, bundle] : plan) {
    for (const std::string& file : bundle.files) CheckJson(file, content);
  }
  const fs::path served = server / settings.RootVersion;
  std::string digests;
  std::set<fs::path> written;
  for (const auto& [path, bundle] : plan) {
    const std::string name = path + ".ab";
    if (!content.WriteBundle(bundle.files, served / name)) throw std::runtime_error(name + " can't be written");
    written.insert(served / name);
    const std::string bytes = AtomicFile::Read(served / name).value();
    if (bundle.InInitialPacket) WriteForAll(*written.insert(shipped / name).first, bytes);
    const AssetBundleInfo info{name, Digest::Sha256(bytes), Digest::Md5(bytes)};
    list.ResGroups[bundle.group].AssetBundles[name] = info;
    digests += info.HashString;
  }
  for (const fs::path& folder : {shipped, served}) RemoveOtherBundles(folder, written);
  list.UniqueID = Digest::Md5(digests);
  WriteForAll(server / settings.RemoteVersionFileName(), ToJson(list) + "\n");
  for (const fs::path& folder : {shipped, served}) WriteForAll(folder / "Version.txt", ToJson(list) + "\n");
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 4) {
    std::fprintf(stderr,
                 "usage: pack SHIPPED RESOURCES FOLDER...\n"
                 "Packs the content of the folders into bundles, as their bundles.json says, and lists them:\n"
                 "into SHIPPED what comes with a small game, into RESOURCES all of it, for the server to hand out.\n");
    return 2;
  }
  ContentFiles content;
  for (int i = 3; i < count; ++i) {
    if (!content.AddRoot(arguments[i])) return 1;
  }
  bool packed = false;
  Guarded("packing", [&] {
    Pack(arguments[1], fs::path(arguments[2]) / "android", content);
    packed = true;
  });
  return packed ? 0 : 1;
}
