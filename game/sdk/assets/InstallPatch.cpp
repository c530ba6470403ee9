#include "game/sdk/assets/InstallPatch.h"

#include "engine/core/Log.h"
#include "engine/platform/SafePath.h"
#include "game/sdk/assets/FilePathTools.h"

namespace larkmoor {

VersionInfo PatchDownloads(const std::filesystem::path& folder, const VersionInfo& before, const VersionInfo& builtIn) {
  const bool updated = before.UniqueID != builtIn.UniqueID;
  VersionInfo now = builtIn;
  std::map<std::string, std::string> groupOf;
  for (const VersionInfo* list : {&before, &builtIn}) {
    for (const auto& [group, bundles] : list->ResGroups) {
      for (const auto& [name, info] : bundles.AssetBundles) groupOf[name] = group;
    }
  }
  for (const auto& [name, group] : groupOf) {
    const auto file = engine::PathInside(folder, name);
    std::error_code failure;
    if (!file || !exists(*file, failure)) continue;
    const AssetBundleInfo* wanted = (updated ? builtIn : before).Find(group, name);
    if (wanted && AssetUtils::BuildFileMd5(*file) == wanted->Md5) {
      now.ResGroups[group].AssetBundles[name] = *wanted;
      continue;
    }
    engine::Log::Info("the downloaded " + name + " is dropped: it is " + (updated ? "outdated" : "damaged"));
    if (!remove(*file, failure)) engine::Log::Warning("can't remove " + file->string() + ": " + failure.message());
  }
  return now;
}

}  // namespace larkmoor
