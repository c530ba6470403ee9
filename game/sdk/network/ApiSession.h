#pragma once
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Callback.h"
#include "game/sdk/protocol/ErrorCode.h"

namespace larkmoor {
using namespace engine;

ENUM(LoginStatus, LOGOUT, LOGIN_LOCKING, LOGIN, TOKEN_EXPIRED)

// With which server the game talks, and as whom. The account keeps `status` and `token` true, and listens for what
// the server says of them: it hears that before the request's own caller does.
struct ApiSession {
  std::string host, secret;  // no host: offline

  LoginStatus status = LoginStatus::LOGOUT;
  std::string token;
  uint64_t tokenExpire = std::numeric_limits<uint64_t>::max();  // milliseconds, by the device's clock
  Signal<> onTokenExpire, onRefreshTokenExpire, onFacebookAuthExpire;
  Signal<> onClear;  // somebody wants the login forgotten

  // What every request tells of the game and its player.
  std::vector<std::pair<std::string, std::string>> Headers() const;
  void CheckToken() const;  // before a request: a token that has run out is renewed first, not sent in vain
  void Hear(ErrorCode code, std::string_view tokenSent) const;
};

bool IsOnThisMachine(std::string_view address);
// Tokens and saves leave this machine over TLS only.
bool IsSafeServer(std::string_view address);

}  // namespace larkmoor
