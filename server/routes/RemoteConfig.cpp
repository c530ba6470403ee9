#include "game/sdk/protocol/RemoteConfig.h"

#include <algorithm>

#include "engine/platform/AtomicFile.h"
#include "engine/types/Json.h"
#include "game/sdk/protocol/Account.h"
#include "game/sdk/protocol/Others.h"
#include "server/Route.h"

// Files go out as the operator wrote them: only the game can judge its tables.
namespace larkmoor::server {
namespace {

using engine::AtomicFile;
using engine::Json;

// groups.json
struct Groups {
  RECORD(Groups)
  FIELD(players, std::map<int64_t, uint32_t>);  // the group of each
  FIELD(others, uint32_t) = 0;
  FIELD(modules, std::map<std::string, uint32_t>);  // the version of each; games keep newer tables over older ones
  FIELD(campaigns, std::map<std::string, int>);     // how likely to pay those are whom a campaign has brought

  uint32_t Of(int64_t player) const { return players.contains(player) ? players.at(player) : others; }
};

// `name` must never come from a request unchecked.
std::optional<std::string> FileOfGroup(const Call& call, uint32_t group, const std::string& name) {
  return AtomicFile::Read(call.Folder() / "groups" / std::to_string(group) / (name + ".json"));
}

// Those of remote/values.json, and each other file there under its own name.
std::string RemoteValues(const Call& call) {
  Json values = Json::Object{};
  for (const auto& file : std::filesystem::directory_iterator(call.Folder() / "remote")) {
    if (file.path().extension() != ".json") continue;
    const std::string name = file.path().stem(), text = AtomicFile::Read(file.path()).value_or("");
    if (name != "values") {
      values.Set(name, text);
      continue;
    }
    const Json plain = Json::Parse(text);
    if (!plain.IsObject()) throw std::runtime_error(file.path().string() + " is no JSON object");
    for (const auto& [key, value] : plain.Members()) values.Set(key, value);
  }
  return values.Text();
}

Outcome GetConfig(Call& call, const CGetConfig& request, SGetConfig& reply) {
  std::string& json = reply.Config.emplace().Json;
  if (request.Route.empty()) {
    json = FileOfGroup(call, call.Read<Groups>("groups").Of(call.player), "settings").value_or("{}");
  } else if (request.Route == "remote_config") {
    json = RemoteValues(call);
  } else if (request.Route == "minSupportAppVer") {
    json = AtomicFile::Read(call.Folder() / "oldest-game.json").value_or("{}");
  } else if (request.Route == "campaigns_group") {
    json = engine::ToJson(call.Read<Groups>("groups").campaigns);
  } else {
    return {ErrorCode::ParameterError, "there is no such configuration"};
  }
  return {};
}
ROUTE(GetConfig);

Outcome GetSegmentationConfig(Call& call, const CGetSegmentationConfig& request, SGetSegmentationConfig& reply) {
  const auto groups = call.Read<Groups>("groups");
  for (const auto& [module, version] : groups.modules) {
    if (std::ranges::count(request.ConfigKey, module) == 0) continue;
    const auto pinned = request.ConfigGroupId.find(module);
    const uint32_t group = pinned == request.ConfigGroupId.end() ? groups.Of(call.player) : pinned->second;
    reply.GroupIdData[module] = group;
    reply.VersionCode[module] = {.AndroidVersion = version, .IosVersion = version};
    if (auto tables = FileOfGroup(call, group, module)) reply.ConfigData[module] = std::move(*tables);
  }
  return {};
}
ROUTE(GetSegmentationConfig);

// As at a login, a player is in the test group that the remote values have named.
Outcome GetTestGroups(Call&, const CGetTestGroups& request, SGetTestGroups& reply) {
  if (!request.GroupId.empty()) reply.GroupIds = {request.GroupId};
  return {};
}
ROUTE(GetTestGroups);

}  // namespace
}  // namespace larkmoor::server
