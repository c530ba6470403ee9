// The cloud save. A game names the version that it has last seen; if the server's is another, the game gets that copy
// and the player decides.
#include "game/sdk/protocol/Profile.h"

#include "engine/types/Json.h"
#include "game/sdk/protocol/Proofs.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

// `forced` is an operator's, who has mended a save and raised its version.
SERVER_TABLE(R"(CREATE TABLE IF NOT EXISTS profiles (
  player INTEGER PRIMARY KEY, version INTEGER NOT NULL, forced INTEGER NOT NULL, json TEXT NOT NULL))");

constexpr size_t LongestSave = 4 << 20;  // eight times that of a player who has finished the game

const Outcome Missing{ErrorCode::ProfileNotExistsError, "there is no profile"};
const Outcome Conflict{ErrorCode::ProfileVersionConflictionError, "the profile has another version"};
const Outcome NoSave{ErrorCode::ParameterError, "that is no save game, or far too long a one"};

std::optional<Profile> Stored(Call& call) {
  const auto row = call.db.First("SELECT json, version, forced FROM profiles WHERE player = ?", call.player);
  if (!row) return {};
  return Profile{.Json = row->Text(0), .Version = uint64_t(row->Number(1)), .Force = row->Number(2) != 0};
}

void Store(Call& call, const Profile& profile) {
  call.db.Run("REPLACE INTO profiles VALUES (?, ?, 0, ?)", call.player, int64_t(profile.Version),
              WithoutDeviceId(profile.Json));  // an older game sends it
}

bool IsSave(const std::optional<Profile>& profile) {
  return profile && profile->Json.size() <= LongestSave && Json::Parse(profile->Json).IsObject();
}

Outcome GetProfile(Call& call, const CGetProfile& request, SGetProfile& reply) {
  if (!(reply.Profile = Stored(call))) return Missing;
  return reply.Profile->Version == request.OldVersion ? Outcome{} : Conflict;
}
ROUTE(GetProfile);

Outcome CreateProfile(Call& call, const CCreateProfile& request, SCreateProfile&) {
  if (!IsSave(request.Profile)) return NoSave;
  if (Stored(call)) return {ErrorCode::ProfileExistsError, "there is a profile already"};
  Store(call, *request.Profile);
  return {};
}
ROUTE(CreateProfile);

Outcome UpdateProfile(Call& call, const CUpdateProfile& request, SUpdateProfile& reply) {
  if (!IsSave(request.Profile)) return NoSave;
  auto stored = Stored(call);
  if (!stored) return Missing;
  if (stored->Version != request.OldVersion) {
    reply.Profile = std::move(stored);
    return Conflict;
  }
  // Or another device, which knows the version but not this copy, would write over it unasked.
  if (request.Profile->Version <= stored->Version) return {ErrorCode::ParameterError, "versions only rise"};
  Store(call, *request.Profile);
  reply.Profile = Profile{.Version = request.Profile->Version};  // the game has the rest
  return {};
}
ROUTE(UpdateProfile);

}  // namespace
}  // namespace larkmoor::server
