#pragma once
#include <filesystem>

#include "game/sdk/assets/VersionInfo.h"

namespace larkmoor {

// Makes the download folder fit the installed game, and answers with the list of what the device has then. `before` is
// the list that the folder had. A downloaded bundle stays if it is sound and, after the game was updated, the very one
// that the new game wants: else it would win over a newer, shipped one. What no list names, such as an event's, stays.
VersionInfo PatchDownloads(const std::filesystem::path& folder, const VersionInfo& before, const VersionInfo& builtIn);

}  // namespace larkmoor
