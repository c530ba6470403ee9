#include "engine/platform/SafePath.h"

#include "engine/core/Log.h"

namespace fs = std::filesystem;

namespace engine {

bool IsPlainPath(std::string_view path) {
  if (path.find('\0') != path.npos) return false;
  for (size_t start = 0; start <= path.size();) {
    const size_t end = std::min(path.find('/', start), path.size());
    const auto name = path.substr(start, end - start);
    if (name.empty() || name == "." || name == "..") return false;
    start = end + 1;
  }
  return true;
}

std::optional<fs::path> PathInside(const fs::path& root, std::string_view path) {
  std::error_code failure;
  const fs::path base = fs::weakly_canonical(root, failure);
  if (!failure && IsPlainPath(path)) {
    const fs::path full = fs::weakly_canonical(base / path, failure);
    // A link to nothing stays in the result; writing there would follow it.
    bool inside = !failure;
    fs::path above = full;
    for (; inside && above != base && above.has_relative_path(); above = above.parent_path()) {
      inside = !fs::is_symlink(above, failure);
    }
    if (inside && above == base) return full;
  }
  Log::Warning("refused the path \"" + std::string(path) + "\": it leads out of " + root.string());
  return {};
}

}  // namespace engine
