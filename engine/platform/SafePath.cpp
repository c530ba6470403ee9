/*
 * Checks paths from outside in two steps: IsPlainPath looks at the text alone, then
 * LinksStayInside follows the links on the disk. PathInside joins root and path only if both
 * agree, and otherwise logs a shortened, printable form.
 */
#include "engine/platform/SafePath.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace fs = std::filesystem;

namespace engine {
namespace {

bool LinksStayInside(const fs::path& root, std::string_view path) {
  std::error_code failure;
  fs::path place = root;
  for (const fs::path& name : fs::path(path)) {
    place /= name;
    if (!fs::is_symlink(place, failure)) continue;
    const fs::path base = fs::canonical(root, failure), end = fs::canonical(place, failure);
    // Compares name by name, so /data2 doesn't pass as inside /data. A link without a target makes
    // canonical fail and is refused.
    if (failure || std::mismatch(base.begin(), base.end(), end.begin(), end.end()).first != base.end()) return false;
  }
  return true;
}

// It comes from outside, and must neither write lines of its own nor fill the disk.
std::string ForLog(std::string_view whole) {
  constexpr size_t Longest = 200;
  std::string path(whole.substr(0, Longest));
  std::ranges::replace_if(
      path, [](char c) { return uint8_t(c) < ' ' || c == 127; }, '?');
  return whole.size() > Longest ? path + "..." : path;
}

}  // namespace

bool IsPlainPath(std::string_view path) {
  if (path.find('\0') != path.npos) return false;
  // The end itself counts as a start: "a/" leaves an empty last name there and is refused, and so
  // is an empty path.
  for (size_t start = 0; start <= path.size();) {
    const size_t end = std::min(path.find('/', start), path.size());
    const auto name = path.substr(start, end - start);
    if (name.empty() || name == "." || name == "..") return false;
    start = end + 1;
  }
  return true;
}

std::optional<fs::path> PathInside(const fs::path& root, std::string_view path) {
  if (IsPlainPath(path) && LinksStayInside(root, path)) return root / path;
  Log::Warning("refused the path \"" + ForLog(path) + "\": it leads out of " + root.string());
  return {};
}

}  // namespace engine
