#pragma once
#include <filesystem>
#include <optional>
#include <string_view>

namespace engine {

// Whether a path from outside is plain: relative, with "/" between names, none of them empty, "." or "..".
bool IsPlainPath(std::string_view path);

// `path` below `root`, whether it exists or not. None, and a line in the log, if it leads out of the root, be it
// through a link.
std::optional<std::filesystem::path> PathInside(const std::filesystem::path& root, std::string_view path);

}  // namespace engine
