#include "game/sdk/assets/AtlasConfigController.h"

#include <algorithm>

#include "engine/assets/ContentFiles.h"

namespace larkmoor {

AtlasConfigController& AtlasConfigController::Instance() {
  static AtlasConfigController instance;
  return instance;
}

void AtlasConfigController::Refresh() {
  constexpr std::string_view Folder = "atlas/", Small = "atlas/sd/", Ending = ".atlas";
  std::vector<std::string> names;
  for (const std::string& file : engine::ContentFiles::Shared().List(Folder)) {
    if (!file.ends_with(Ending)) continue;
    const size_t start = file.rfind('/') + 1;
    names.push_back(file.substr(start, file.size() - start - Ending.size()));
  }
  std::sort(names.begin(), names.end());
  names.erase(std::unique(names.begin(), names.end()), names.end());
  nodes_.clear();
  for (std::string& name : names) {
    nodes_.push_back({name, std::string(Folder).append(name), std::string(Small).append(name)});
  }
}

const AtlasPathNode* AtlasConfigController::GetAtlasPath(std::string_view atlasName) const {
  atlasName.remove_prefix(atlasName.rfind('/') + 1);
  const auto node =
      std::lower_bound(nodes_.begin(), nodes_.end(), atlasName,
                       [](const AtlasPathNode& node, std::string_view name) { return node.AtlasName < name; });
  return node != nodes_.end() && node->AtlasName == atlasName ? &*node : nullptr;
}

}  // namespace larkmoor
