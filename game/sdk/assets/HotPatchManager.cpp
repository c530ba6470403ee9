#include "game/sdk/assets/HotPatchManager.h"

#include <dlfcn.h>
#include <sys/mman.h>
#include <unistd.h>

#include <sstream>

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "engine/net/Cipher.h"
#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "game/core/Patch.h"
#include "game/sdk/core/DeploymentSecret.h"

namespace larkmoor::HotPatchManager {
using namespace engine;

namespace {

constexpr size_t KeyBytes = 32, SignatureBytes = 64, BuildDigits = 64;

std::string LoadAsset(const std::string& name) {
  return ContentFiles::Shared().Read("tables/Patches/" + name).value_or("");
}

bool IsMakers(std::string_view patch, std::string_view key) {
  if (patch.size() < BuildDigits + SignatureBytes) return false;
  const size_t length = patch.size() - SignatureBytes;
  return Cipher::IsSignedEd25519(patch.substr(0, length), patch.substr(length), key);
}

const std::string& ThisBuild() {
  static const std::string digest = Digest::Sha256(AtomicFile::Read("/proc/self/exe").value_or(""));
  return digest;
}

// The very bytes that were checked: a file could have changed since. Both the code and its descriptor stay until the
// game ends. Somebody may still hold a callback into it, and the loader takes code of the same path for the same.
bool Load(const std::string& name, std::string_view code) {
  const int memory = memfd_create(name.c_str(), MFD_CLOEXEC);
  if (memory < 0 || write(memory, code.data(), code.size()) != ssize_t(code.size())) {
    Log::Warning("there is no memory for the patch " + name);
    if (memory >= 0) close(memory);
    return false;
  }
  if (dlopen(("/proc/self/fd/" + std::to_string(memory)).c_str(), RTLD_NOW | RTLD_LOCAL)) return true;
  Log::Error("the patch " + name + " can't be loaded: " + dlerror());
  close(memory);
  return false;
}

}  // namespace

std::vector<std::string> Init() {
  Clear();
  std::vector<std::string> loaded;
  const std::string names = LoadAsset("patchlist.txt");
  if (names.empty()) return loaded;
  const DeploymentSecret key("patch-key", KeyBytes);
  if (key.IsNew()) {
    Log::Warning("there are patches, but no key to check them with");
    return loaded;
  }
  std::istringstream list(names);
  for (std::string name; std::getline(list, name);) {
    if (name.empty()) continue;
    const std::string patch = LoadAsset(name);
    if (!IsMakers(patch, key.BytesForReading())) {
      Log::Error("the patch " + name + " is missing, or not signed by the game's maker");
    } else if (!patch.starts_with(ThisBuild())) {
      Log::Info("the patch " + name + " is for another build");
    } else if (Load(name, std::string_view(patch).substr(BuildDigits, patch.size() - BuildDigits - SignatureBytes))) {
      Log::Info("the patch " + name + " is loaded");
      loaded.push_back(name);
    }
  }
  return loaded;
}

void Clear() {
  auto& replaced = Registered<ReplacedHook>();
  for (; !replaced.empty(); replaced.pop_back()) replaced.back().putBack();  // the latest first
}

}  // namespace larkmoor::HotPatchManager
