#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/assets/ContentFiles.h"
#include "game/sdk/assets/VersionInfo.h"

namespace larkmoor {

struct PlannedBundle {
  std::string group;
  bool InInitialPacket = true;
  std::vector<std::string> files;
};

// Which file goes into which bundle, by the bundles' names without their ending. Throws if a file fits none, or
// one would be empty.
std::map<std::string, PlannedBundle> PlanBundles(const AssetConfigController& settings,
                                                 const engine::ContentFiles& content);

}  // namespace larkmoor
