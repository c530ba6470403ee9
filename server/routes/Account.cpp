// Logging in, and the two things by which a player is found again: a device, and an account on the social network.
#include "game/sdk/protocol/Account.h"

#include "server/Club.h"
#include "server/DeviceIds.h"
#include "server/Players.h"
#include "server/Sessions.h"

namespace larkmoor::server {
namespace {

SERVER_TABLE("CREATE TABLE IF NOT EXISTS devices (id TEXT PRIMARY KEY, player INTEGER NOT NULL)");
SERVER_TABLE("CREATE INDEX IF NOT EXISTS devices_of_player ON devices (player)");

const Outcome NoDevice{ErrorCode::ParameterError, "that is no device id"};
const Outcome Forged{ErrorCode::FacebookAuthExpireError, "the social network doesn't know that token"};
const Outcome Closed{ErrorCode::FacebookAuthExpireError, "the password is wrong, or was so too often"};

int64_t OwnerOf(Call& call, const std::string& device) {  // 0 if it has none
  const auto row = call.db.First("SELECT player FROM devices WHERE id = ?", device);
  return row ? row->Number(0) : 0;
}

int64_t PlayerFor(Call& call, const std::string& device) {  // a new one if it has none
  if (const int64_t owner = OwnerOf(call, device)) return owner;
  const int64_t player = Players::Create(call);
  call.db.Run("INSERT INTO devices VALUES (?, ?)", device, player);
  return player;
}

Outcome IdentifyAccount(Call& call, const SocialAccount& account, const std::string& device) {
  const int64_t before = std::exchange(call.player, 0);
  if (const int64_t owner = Club::OwnerOf(call, account.name)) {
    if (!Club::Opens(call, account, owner == before || owner == OwnerOf(call, device))) return Closed;
    call.player = owner;
    return {};
  }
  Players::RefuseCrowds(call);
  const std::string password = Club::PasswordFor(call, account);
  call.player = PlayerFor(call, device);
  if (!Club::NameOf(call).empty()) call.player = Players::Create(call);  // the device's player is somebody else
  Club::Bind(call, account, password);
  return {};
}

// Sets call.player by what the request proves.
Outcome Identify(Call& call, const CLogin& request, const std::string& device) {
  if (!DeviceIds::IsSound(request.DeviceId)) return NoDevice;
  if (!request.FacebookToken.empty()) {
    const auto account = SocialAccount::FromToken(request.FacebookToken, call.settings.secret);
    return account ? IdentifyAccount(call, *account, device) : Forged;
  }
  if (!SameProof(request.Checksum, DeviceChecksum(request.DeviceId, call.settings.secret)))
    return {ErrorCode::ChecksumError, "the checksum is wrong"};
  call.player = PlayerFor(call, device);
  return {};
}

Outcome Login(Call& call, const CLogin& request, SLogin& reply) {
  const std::string device = DeviceIds::Hidden(request.DeviceId);
  std::optional<Sessions::Tokens> tokens;
  if (request.RefreshToken.empty()) {
    if (Outcome refusal = Identify(call, request, device); refusal.code != ErrorCode::Success) return refusal;
    tokens = Sessions::Begin(call, device);
  } else if (!(tokens = Sessions::Renew(call, request.RefreshToken))) {
    return {ErrorCode::RefreshTokenExpireError, "that session has ended"};
  }
  reply.PlayerId = call.player;
  reply.Token = tokens->token;
  reply.RefreshToken = tokens->refreshToken;
  reply.Expire = tokens->lifetime;
  reply.Timestamp = Players::VisitsOf(call).first;
  reply.GroupId = request.GroupId;
  if (!call.settings.country.empty()) reply.Region = LoginRegion{.CountryCode = call.settings.country};
  if (const SocialAccount account{Club::NameOf(call)}; !account.name.empty()) {
    reply.FacebookId = account.Id();
    reply.FacebookName = account.name;
  }
  return {};
}
ROUTE(Login);

Outcome BindFacebook(Call& call, const CBindFacebook& request, SBindFacebook& reply) {
  const auto account = SocialAccount::FromToken(request.FacebookToken, call.settings.secret);
  if (!account) return Forged;
  if (const int64_t owner = Club::OwnerOf(call, account->name)) {
    const bool own = owner == call.player;
    if (!Club::Opens(call, *account, own)) return Closed;
    if (!own) return {ErrorCode::FacebookAlreadyBindedError, "that account belongs to another player"};
  } else {
    if (!Club::NameOf(call).empty()) return {ErrorCode::ParameterError, "this player has another account"};
    Club::Bind(call, *account, Club::PasswordFor(call, *account));
  }
  reply.FacebookId = account->Id();
  reply.FacebookName = account->name;
  return {};
}
ROUTE(BindFacebook);

// The device named becomes the only way to this player, so all other logins end. It must be the one that asks: another
// player's would be lost to them. Asking again does no harm, for the first reply may have been lost.
Outcome UnbindFacebook(Call& call, const CUnbindFacebook& request, SUnbindFacebook&) {
  if (!DeviceIds::IsSound(request.DeviceId)) return NoDevice;
  if (Club::NameOf(call).empty()) return {};
  const std::string device = DeviceIds::Hidden(request.DeviceId);
  const int64_t owner = OwnerOf(call, device);
  if (owner && owner != call.player && device != Sessions::DeviceOf(call))
    return {ErrorCode::ParameterError, "that is another player's device"};
  Club::Unbind(call);
  Sessions::EndOthers(call);
  call.db.Run("DELETE FROM devices WHERE player = ?", call.player);
  call.db.Run("REPLACE INTO devices VALUES (?, ?)", device, call.player);
  return {};
}
ROUTE(UnbindFacebook);

}  // namespace
}  // namespace larkmoor::server
