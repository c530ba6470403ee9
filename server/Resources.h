#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace larkmoor::server {

// The files that anybody may fetch: bundles and their list. Without a folder, those that the build has packed.
// None for what isn't there, and for a path that leads out of the folder, be it through a link.
std::optional<std::string> ReadResource(const std::filesystem::path& folder, std::string_view path);

}  // namespace larkmoor::server
