/*
 * Completes an address that starts with a slash, then lets it through if it uses https or lies on
 * the API or resource server.
 */
#include "game/sdk/network/OutsideAddress.h"

#include "engine/platform/Browser.h"
#include "game/sdk/core/ConfigurationController.h"
#include "game/sdk/network/APIManager.h"

namespace larkmoor {
namespace {

bool LiesOn(const std::string& server, const std::string& address) {
  // Trailing slashes are cut and exactly one is added, so a longer host name that merely begins
  // alike doesn't match. An empty server matches nothing.
  const std::string root = server.substr(0, server.find_last_not_of('/') + 1);
  return !root.empty() && address.starts_with(root + "/");
}

}  // namespace

std::string OutsideAddress(const std::string& address) {
  const std::string& own = APIManager::Instance().session.host;
  const std::string whole = address.starts_with('/') && !own.empty() ? own + address : address;
  const bool safe = whole.starts_with("https://") || LiesOn(own, whole) ||
                    LiesOn(ConfigurationController::Instance().ResServerURL, whole);
  return safe && Browser::IsWebAddress(whole) ? whole : "";
}

}  // namespace larkmoor
