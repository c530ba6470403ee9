#include "game/sdk/assets/HotPatchManager.h"

#include <sstream>

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "engine/net/Cipher.h"
#include "game/sdk/core/DeploymentSecret.h"

namespace larkmoor::HotPatchManager {
using namespace engine;

namespace {

constexpr size_t KeyBytes = 32, SignatureBytes = 64;

std::string LoadAsset(const std::string& name) {
  return ContentFiles::Shared().Read("tables/Patches/" + name).value_or("");
}

bool IsMakers(std::string_view patch) {
  if (patch.size() < SignatureBytes) return false;
  const size_t length = patch.size() - SignatureBytes;
  return Cipher::IsSignedEd25519(patch.substr(0, length), patch.substr(length),
                                 DeploymentSecret("patch-key", KeyBytes).BytesForReading());
}

}  // namespace

std::vector<std::string> Init() {
  std::vector<std::string> sound;
  std::istringstream list(LoadAsset("patchlist.txt"));
  for (std::string name; std::getline(list, name);) {
    if (name.empty()) continue;
    if (IsMakers(LoadAsset(name))) {
      Log::Warning("the patch " + name + " is sound, but this game runs none");
      sound.push_back(name);
    } else {
      Log::Error("the patch " + name + " is missing, or not signed by the game's maker");
    }
  }
  return sound;
}

}  // namespace larkmoor::HotPatchManager
