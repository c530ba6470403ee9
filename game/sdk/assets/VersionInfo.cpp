#include "game/sdk/assets/VersionInfo.h"

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "engine/types/Json.h"

namespace larkmoor {

std::string AtlasBundle::Beside(std::string_view bundle, bool small) {
  constexpr std::string_view Ending = ".ab";
  if (bundle.ends_with(Ending)) bundle.remove_suffix(Ending.size());
  return std::string(bundle).append(small ? Small : Large).append(Ending);
}

const AssetConfigController& AssetConfigController::Instance() {
  static const AssetConfigController instance = [] {
    AssetConfigController read;
    const auto result = engine::FromJson(read, engine::ContentFiles::Shared().Read("bundles.json").value_or("{}"));
    if (!result) engine::Log::Error("bundles.json: " + result.problem);
    return read;
  }();
  return instance;
}

std::string AssetConfigController::BundleOf(const std::string& groupName, int number) const {
  for (const BundleGroup& group : Groups) {
    if (group.GroupName == groupName && group.Each) return BundlePrototype::Fill(group.Each->Bundle, number) + ".ab";
  }
  engine::Log::Error("bundles.json has no group " + groupName + " with a bundle for each");
  return {};
}

}  // namespace larkmoor
