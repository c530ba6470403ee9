#pragma once
#include "server/Route.h"

// A session is one login on one device. Its token runs out; its refresh token gets a new one for as long as the session
// is among the player's latest. Only digests of both are kept.
namespace larkmoor::server::Sessions {

struct Tokens {
  std::string token, refreshToken;
  int64_t lifetime = 0;  // milliseconds
};

Tokens Begin(Call& call);                                                  // for call.player
std::optional<Tokens> Renew(Call& call, const std::string& refreshToken);  // sets call.player
int64_t PlayerOf(Call& call, std::string_view token);                      // 0 if it is unknown or has run out

}  // namespace larkmoor::server::Sessions
