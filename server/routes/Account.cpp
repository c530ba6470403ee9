// Logging in, and the two things by which a player is found again: a device, and an account on the social network.
#include "game/sdk/protocol/Account.h"

#include "game/sdk/protocol/Proofs.h"
#include "server/Players.h"
#include "server/Sessions.h"

namespace larkmoor::server {
namespace {

constexpr size_t LongestDeviceId = 128;

SERVER_TABLE("CREATE TABLE IF NOT EXISTS devices (id TEXT PRIMARY KEY, player INTEGER NOT NULL)");
SERVER_TABLE("CREATE TABLE IF NOT EXISTS social (name TEXT PRIMARY KEY, player INTEGER NOT NULL UNIQUE)");

const Outcome NoDevice{ErrorCode::ParameterError, "that is no device id"};
const Outcome Forged{ErrorCode::FacebookAuthExpireError, "the social network doesn't know that token"};

bool IsDeviceId(std::string_view id) { return !id.empty() && id.size() <= LongestDeviceId; }

int64_t PlayerOfDevice(Call& call, const std::string& device) {  // a new one if it has none
  if (const auto row = call.db.First("SELECT player FROM devices WHERE id = ?", device)) return row->Number(0);
  const int64_t player = Players::Create(call);
  call.db.Run("INSERT INTO devices VALUES (?, ?)", device, player);
  return player;
}

int64_t OwnerOf(Call& call, const SocialAccount& account) {  // 0 if it has none
  const auto row = call.db.First("SELECT player FROM social WHERE name = ?", account.name);
  return row ? row->Number(0) : 0;
}

std::optional<SocialAccount> BoundAccount(Call& call) {
  const auto row = call.db.First("SELECT name FROM social WHERE player = ?", call.player);
  return row ? std::optional(SocialAccount{row->Text(0)}) : std::nullopt;
}

void Bind(Call& call, const SocialAccount& account) {
  call.db.Run("INSERT INTO social VALUES (?, ?)", account.name, call.player);
}

// Sets call.player by what the request proves.
Outcome Identify(Call& call, const CLogin& request) {
  if (!IsDeviceId(request.DeviceId)) return NoDevice;
  if (request.FacebookToken.empty()) {
    if (!SameProof(request.Checksum, DeviceChecksum(request.DeviceId, call.secret)))
      return {ErrorCode::ChecksumError, "the checksum is wrong"};
    call.player = PlayerOfDevice(call, request.DeviceId);
    return {};
  }
  const auto account = SocialAccount::FromToken(request.FacebookToken, call.secret);
  if (!account) return Forged;
  if ((call.player = OwnerOf(call, *account))) return {};
  call.player = PlayerOfDevice(call, request.DeviceId);
  if (BoundAccount(call)) call.player = Players::Create(call);  // the device's player is somebody else
  Bind(call, *account);
  return {};
}

Outcome Login(Call& call, const CLogin& request, SLogin& reply) {
  std::optional<Sessions::Tokens> tokens;
  if (request.RefreshToken.empty()) {
    if (Outcome refusal = Identify(call, request); refusal.code != ErrorCode::Success) return refusal;
    tokens = Sessions::Begin(call);
  } else if (!(tokens = Sessions::Renew(call, request.RefreshToken))) {
    return {ErrorCode::RefreshTokenExpireError, "that session has ended"};
  }
  Players::NoteSeen(call);
  reply.PlayerId = call.player;
  reply.Token = tokens->token;
  reply.RefreshToken = tokens->refreshToken;
  reply.Expire = tokens->lifetime;
  reply.Timestamp = Players::VisitsOf(call).first;
  reply.GroupId = request.GroupId;
  if (const auto account = BoundAccount(call)) {
    reply.FacebookId = account->Id();
    reply.FacebookName = account->name;
  }
  return {};
}
ROUTE(Login);

Outcome BindFacebook(Call& call, const CBindFacebook& request, SBindFacebook& reply) {
  const auto account = SocialAccount::FromToken(request.FacebookToken, call.secret);
  if (!account) return Forged;
  if (const int64_t owner = OwnerOf(call, *account); owner != call.player) {
    if (owner) return {ErrorCode::FacebookAlreadyBindedError, "that account belongs to another player"};
    if (BoundAccount(call)) return {ErrorCode::ParameterError, "this player has another account"};
    Bind(call, *account);
  }
  reply.FacebookId = account->Id();
  reply.FacebookName = account->name;
  return {};
}
ROUTE(BindFacebook);

// Asking again does no harm, for the first reply may have been lost.
Outcome UnbindFacebook(Call& call, const CUnbindFacebook& request, SUnbindFacebook&) {
  if (!IsDeviceId(request.DeviceId)) return NoDevice;
  if (!BoundAccount(call)) return {};
  call.db.Run("DELETE FROM social WHERE player = ?", call.player);
  call.db.Run("REPLACE INTO devices VALUES (?, ?)", request.DeviceId, call.player);  // now the only way to this player
  return {};
}
ROUTE(UnbindFacebook);

}  // namespace
}  // namespace larkmoor::server
