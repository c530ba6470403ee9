#include "game/sdk/plugins/LocalSocialNetwork.h"

#include <fstream>

#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/plugins/Providers.h"
#include "game/sdk/protocol/Proofs.h"

namespace larkmoor {
namespace {

constexpr char SessionKey[] = "SocialSession";  // enciphered

std::filesystem::path FriendsFile() { return Device::DataFolder() / "social-friends"; }

Json Session() { return Json::Parse(Utils::ReadFromLocal(SessionKey)); }

Json Person(const std::string& name) { return Json().Set("id", SocialAccount{name}.Id()).Set("name", name); }

}  // namespace

std::optional<LocalSocialNetwork::AccessToken> LocalSocialNetwork::CurrentToken() const {
  const Json session = Session();
  const SocialAccount account{session["name"].AsString(), session["proof"].AsString()};
  if (account.name.empty()) return {};
  AccessToken token{account.Token(APIManager::Instance().session.secret), account.Id()};
  for (const Json& code : session["granted"].Items()) token.granted.push_back(UserPermission(code.AsInt()));
  return token;
}

void LocalSocialNetwork::LogIn(const Permissions& wanted, Callback<SDKError> onDone) {
  if (!AskWho) return onDone({kErrorChannelError, -1, "there is no dialog"});
  AskWho({this, [wanted, onDone](const SocialAccount& who) {
            if (who.name.empty()) return onDone({kErrorUserCanceled, 0, "user canceled"});
            Json granted;
            for (UserPermission permission : wanted) granted.Add(int(permission));
            Utils::SaveToLocal(SessionKey,
                               Json().Set("name", who.name).Set("proof", who.proof).Set("granted", granted).Text());
            onDone({});
          }});
}

void LocalSocialNetwork::LogOut() { Preferences::Shared().Delete(SessionKey); }

void LocalSocialNetwork::ReauthorizeDataAccess(Callback<bool> onDone) {
  const auto token = CurrentToken();
  LogIn(token ? token->granted : Permissions{}, {this, [this, onDone](const SDKError& error) {
                                                   if (!error.Failed()) dataAccessExpired = false;
                                                   onDone(!dataAccessExpired);
                                                 }});
}

void LocalSocialNetwork::Query(std::string_view path, Callback<const GraphResult&> onReply) {
  After(0, [result = Answer(path), onReply] { onReply(result); });
}

LocalSocialNetwork::GraphResult LocalSocialNetwork::Answer(std::string_view path) const {
  const std::string me = Session()["name"].AsString();
  if (me.empty()) return {"nobody is signed in", "{}"};
  if (path == "me") return {"", Person(me).Text()};

  Json friends = Json::Array{};
  if (path == "me/friends") {  // all who are known here play the game: there is nobody to invite
    for (const std::string& name : FriendNames()) {
      if (name != me) friends.Add(Person(name));
    }
  }
  return {"", Json().Set("data", friends).Text()};
}

std::vector<std::string> LocalSocialNetwork::FriendNames() const {
  std::vector<std::string> names;
  std::ifstream file(FriendsFile());
  for (std::string name; std::getline(file, name);) {
    if (!name.empty()) names.push_back(name);
  }
  return names;
}

void LocalSocialNetwork::SetFriend(const std::string& name, bool isFriend) {
  std::vector<std::string> names = FriendNames();
  std::erase(names, name);
  if (isFriend) names.push_back(name);
  std::string lines;
  for (const std::string& each : names) lines += each + '\n';
  if (const auto error = AtomicFile::Write(FriendsFile(), lines))
    Log::Warning("friends can't be kept: " + error.message());
}

void LocalSocialNetwork::Post(std::string_view what) { WriteProviderLog("social", what); }

}  // namespace larkmoor
