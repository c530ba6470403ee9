#pragma once
#include "server/Route.h"

// A session is one login on one device. Its token runs out; its refresh token gets a new one for as long as the session
// is among the player's latest. Only digests of both are kept.
namespace larkmoor::server::Sessions {

struct Tokens {
  std::string token, refreshToken;
  int64_t lifetime = 0;  // milliseconds
};

// `device` is what DeviceIds has made of its id.
Tokens Begin(Call& call, const std::string& device);  // for call.player, which Renew sets
std::optional<Tokens> Renew(Call& call, const std::string& refreshToken);

void Recognize(Call& call, std::string_view token);  // sets call.player and call.session; 0 if it is unknown or too old
std::string DeviceOf(Call& call);                    // of the present session; may be empty
void EndOthers(Call& call);                          // of the same player

}  // namespace larkmoor::server::Sessions
