#include "engine/platform/SafePath.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

// All runs of an event ask for the same bundles, each in a folder of its own id. Their names hold their md5, so they
// can lie side by side in "activities".
std::string WithoutRun(std::string_view path) {
  constexpr std::string_view Events = "activities/";
  return path.starts_with(Events) ? std::string(Events).append(path.substr(path.rfind('/') + 1)) : std::string(path);
}

// Anybody may fetch the bundles and their list.
Reply Bundles(Call& call, std::string_view rest) {
  const auto file = engine::PathInside(call.settings.resources, "android/" + WithoutRun(rest));
  return file ? Reply{.file = *file} : Reply{.status = 404};
}
PAGE("/android/", Bundles);

}  // namespace
}  // namespace larkmoor::server
