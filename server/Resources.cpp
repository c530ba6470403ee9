#include "server/Resources.h"

#include "engine/platform/AtomicFile.h"
#include "engine/platform/SafePath.h"

namespace larkmoor::server {

std::optional<std::string> ReadResource(const std::filesystem::path& folder, std::string_view path) {
  const auto file = engine::PathInside(folder.empty() ? RESOURCES : folder, path);
  std::error_code ignored;
  return file && std::filesystem::is_regular_file(*file, ignored) ? engine::AtomicFile::Read(*file) : std::nullopt;
}

}  // namespace larkmoor::server
