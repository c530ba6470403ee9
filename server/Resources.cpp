#include "server/Resources.h"

#include "engine/platform/AtomicFile.h"
#include "engine/platform/SafePath.h"

namespace larkmoor::server {

namespace {

// All runs of an event ask for the same bundles, each in a folder of its own id. Their names hold their md5, so they
// can lie side by side in "activities".
std::string WithoutRun(std::string_view path) {
  constexpr std::string_view Events = "android/activities/";
  return path.starts_with(Events) ? std::string(Events).append(path.substr(path.rfind('/') + 1)) : std::string(path);
}

}  // namespace

std::optional<std::string> ReadResource(const std::filesystem::path& folder, std::string_view path) {
  const auto file = engine::PathInside(folder.empty() ? RESOURCES : folder, WithoutRun(path));
  std::error_code ignored;
  return file && std::filesystem::is_regular_file(*file, ignored) ? engine::AtomicFile::Read(*file) : std::nullopt;
}

}  // namespace larkmoor::server
