/*
 * Builds the headers that go with a request, raises the session's signals when a token has run
 * out, and judges the addresses of servers. Nothing here changes the session itself: CheckToken
 * and Hear only tell the listeners, and whoever needs a new token has to watch `status` and
 * `token` for the result.
 */
#include "game/sdk/network/ApiSession.h"

#include "engine/types/Type.h"
#include "game/sdk/core/DeviceHelper.h"
#include "game/sdk/core/TorvelNativeBridge.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {

std::vector<std::pair<std::string, std::string>> ApiSession::Headers() const {
  std::vector<std::pair<std::string, std::string>> headers = {
      {"x-type", "protobuf"},
      {"x-accept-gzip", "1"},
      {"x-platform", std::string(NameOf(DeviceHelper::GetPlatform()))},
      {"x-client-version-name", DeviceHelper::GetAppVersion()},
      {"x-client-version-code", std::to_string(TorvelNativeBridge::GetVersionCode())},
      {"User-Agent", DeviceHelper::GetUserAgent()},
  };
  // The group is read from the save, so requests that go out before storage is up lack this
  // header.
  if (StorageManager::Instance().Inited())
    headers.emplace_back("x-user-group", std::to_string(CommonSave().adsPredictUserGroup));
  if (!token.empty()) headers.emplace_back("x-token", token);
  return headers;
}

void ApiSession::CheckToken() const {
  constexpr uint64_t OnItsWay = 30'000;  // milliseconds: it must last until the request has arrived
  // With tokenExpire at 100'000 the signal is raised from 70'000 on. The default, the largest
  // uint64_t, is never reached.
  if (status == LoginStatus::LOGIN && DeviceHelper::CurrentTimeMillis() + OnItsWay >= tokenExpire) onTokenExpire();
}

void ApiSession::Hear(ErrorCode code, std::string_view tokenSent) const {
  // A slow request may bring news of a token that has been renewed since.
  if (code == ErrorCode::TokenExpireError && tokenSent == token) onTokenExpire();
  if (code == ErrorCode::RefreshTokenExpireError) onRefreshTokenExpire();
}

bool IsOnThisMachine(std::string_view address) {
  const size_t slashes = address.find("://");
  if (slashes == address.npos) return false;
  address.remove_prefix(slashes + 3);
  address = address.substr(0, address.find('/'));
  for (std::string_view name : {"127.0.0.1", "localhost", "[::1]"}) {
    if (!address.starts_with(name)) continue;
    const std::string_view port = address.substr(name.size());
    // After the name may come nothing, or a colon with digits: ":8080" passes, but ".example"
    // doesn't, or a foreign host could pass by beginning with "localhost".
    return port.empty() || (port[0] == ':' && port.find_first_not_of("0123456789", 1) == port.npos);
  }
  return false;
}

bool IsSafeServer(std::string_view address) {
  if (address.find('@') != address.npos) return false;  // a password, and addresses are logged
  return address.starts_with("https://") || (address.starts_with("http://") && IsOnThisMachine(address));
}

}  // namespace larkmoor
