// The cloud save. A game names the version that it has last seen; if the server's is another, the game gets that copy
// and the player decides.
#include "game/sdk/protocol/Profile.h"

#include "engine/core/Log.h"
#include "engine/net/Gzip.h"
#include "engine/types/Json.h"
#include "game/sdk/protocol/Proofs.h"
#include "server/Limits.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

// `forced` is an operator's, who has mended a save and raised its version.
SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS profiles (
  player INTEGER PRIMARY KEY, version INTEGER NOT NULL, forced INTEGER NOT NULL, json TEXT NOT NULL))");

const Outcome Missing{ErrorCode::ProfileNotExistsError, "there is no profile"};
const Outcome Conflict{ErrorCode::ProfileVersionConflictionError, "the profile has another version"};
const Outcome NoSave{ErrorCode::ParameterError, "that is no save game, or far too long a one"};

// Saves lie there packed, so that nobody fills the disk with a few bytes. Those of an operator, or an older server, may
// be plain.
std::string Unpacked(const std::string& json) {
  return json.starts_with("\x1f\x8b") ? Gzip::Unpack(json).value() : json;
}

std::optional<Profile> Stored(Call& call) {
  const auto row = call.db.First("SELECT json, version, forced FROM profiles WHERE player = ?", call.player);
  if (!row) return {};
  // Unpacking takes a while. A full disk keeps nobody from reading.
  engine::Guarded("reading a save", [&] { call.db.Keep(); });
  return Profile{.Json = Unpacked(row->Text(0)), .Version = uint64_t(row->Number(1)), .Force = row->Number(2) != 0};
}

// None if there is no profile.
std::optional<uint64_t> StoredVersion(Call& call) {
  const auto row = call.db.First("SELECT version FROM profiles WHERE player = ?", call.player);
  return row ? std::optional(uint64_t(row->Number(0))) : std::nullopt;
}

// None if it is no save. That takes a while.
std::optional<std::string> Packed(const std::optional<Profile>& profile) {
  if (!profile || profile->Json.size() > Limits::Save || !IsJsonObject(profile->Json)) return {};
  return Gzip::Pack(WithoutDeviceId(profile->Json));  // older games send the id
}

void Store(Call& call, uint64_t version, const std::string& packed) {
  call.db.Run("REPLACE INTO profiles VALUES (?, ?, 0, CAST(? AS BLOB))", call.player, int64_t(version), packed);
}

Outcome GetProfile(Call& call, const CGetProfile& request, SGetProfile& reply) {
  if (!(reply.Profile = Stored(call))) return Missing;
  return reply.Profile->Version == request.OldVersion ? Outcome{} : Conflict;
}
ROUTE(GetProfile);

Outcome CreateProfile(Call& call, const CCreateProfile& request, SCreateProfile&) {
  const auto packed = Packed(request.Profile);
  if (!packed) return NoSave;
  if (StoredVersion(call)) return {ErrorCode::ProfileExistsError, "there is a profile already"};
  Store(call, request.Profile->Version, *packed);
  return {};
}
ROUTE(CreateProfile);

Outcome UpdateProfile(Call& call, const CUpdateProfile& request, SUpdateProfile& reply) {
  const auto packed = Packed(request.Profile);
  if (!packed) return NoSave;
  const auto stored = StoredVersion(call);
  if (!stored) return Missing;
  if (*stored != request.OldVersion) {
    reply.Profile = Stored(call);
    return Conflict;
  }
  // Or another device, which knows the version but not this copy, would write over it unasked.
  if (request.Profile->Version <= *stored) return {ErrorCode::ParameterError, "versions only rise"};
  Store(call, request.Profile->Version, *packed);
  reply.Profile = Profile{.Version = request.Profile->Version};  // the game has the rest
  return {};
}
ROUTE(UpdateProfile);

}  // namespace
}  // namespace larkmoor::server
