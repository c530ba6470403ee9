/*
 * Builds paths from the real place of the running executable, which is read once.
 */
#include "engine/platform/ProgramFiles.h"

namespace fs = std::filesystem;

namespace engine {

fs::path ProgramFiles(std::string_view name) {
  static const fs::path program = fs::read_symlink("/proc/self/exe");
  return program.parent_path().parent_path() / "share/larkmoor" / name;
}

}  // namespace engine
