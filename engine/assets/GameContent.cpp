/*
 * Decides once per run where the shared ContentFiles looks: in the folders "written" and "built",
 * or in the .ab bundles below the bundle folder. The bundles serve if they are asked for, or if
 * there is no "written" folder.
 */
#include "engine/assets/GameContent.h"

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "engine/platform/ProgramFiles.h"

namespace fs = std::filesystem;

namespace engine {
namespace {

bool fromBundles = false;

bool OpenBundles() {
  fromBundles = true;
  std::error_code missing;
  std::vector<fs::path> bundles;
  for (const auto& entry : fs::recursive_directory_iterator(ShippedBundles(), missing)) {
    if (entry.path().extension() == ".ab") bundles.push_back(entry.path());
  }
  // Roots added earlier win, so sorting fixes which bundle serves a path that several hold.
  std::sort(bundles.begin(), bundles.end());
  for (const fs::path& bundle : bundles) ContentFiles::Shared().AddRoot(bundle);
  if (bundles.empty()) Log::Error("there are no bundles in " + ShippedBundles().string());
  return !bundles.empty();
}

}  // namespace

void OpenGameContent(bool packed) {
  const fs::path written = ProgramFiles("written"), built = ProgramFiles("built");
  // A static local is initialised once: the first call's `packed` decides, and later calls add
  // nothing.
  static const bool opened = packed || !fs::exists(written)
                                 ? OpenBundles()
                                 : ContentFiles::Shared().AddRoot(written) && ContentFiles::Shared().AddRoot(built);
  static_cast<void>(opened);
}

bool ContentIsPacked() { return fromBundles; }

fs::path ShippedBundles() { return ProgramFiles("bundles"); }

}  // namespace engine
