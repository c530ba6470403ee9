#include "game/sdk/account/FacebookManager.h"

#include <strings.h>

#include "engine/types/Json.h"
#include "game/core/Format.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/account/RaiseAndReport.h"
#include "game/sdk/plugins/LocalSocialNetwork.h"

namespace larkmoor {
namespace {

using Report = CommonGameEventType;

LocalSocialNetwork& Network() { return LocalSocialNetwork::Instance(); }

FacebookManager::Friends FriendsIn(const Json& reply) {
  FacebookManager::Friends friends;
  for (const Json& person : reply["data"].Items()) {
    const Json& picture = person["picture"]["data"];
    friends.push_back({person["id"].AsString(), person["name"].AsString(), picture["url"].AsString(),
                       int(picture["width"].AsInt()), int(picture["height"].AsInt()),
                       picture["is_sihouette"].AsBool(true)});
  }
  return friends;
}

}  // namespace

void FacebookManager::RequestFBData(Callback<bool> onDone) {
  if (!Network().CurrentToken()) {
    RaiseAndReport(ReauthFacebookAccessTokenComfirmEvent{}, Report::ReauthFacebookAccessTokenComfirm);
    return onDone(false);
  }
  if (!Network().dataAccessExpired) return onDone(true);

  RaiseAndReport(ReauthFacebookDataAccessPopEvent{}, Report::ReauthFacebookDataAccessPop);
  Network().ReauthorizeDataAccess([onDone](bool allowed) {
    if (allowed) {
      RaiseAndReport(ReauthFacebookDataAccessSuccessEvent{}, Report::ReauthFacebookDataAccessSuccess);
    } else {
      RaiseAndReport(ReauthFacebookDataAccessFailureEvent{}, Report::ReauthFacebookDataAccessFailure);
    }
    onDone(allowed);
  });
}

void FacebookManager::GetFriends(std::string path, Callback<const Friends&> onFriends) {
  const auto answerNone = [this, onFriends] { After(0, [onFriends] { onFriends({}); }); };
  if (!AccountManager::Instance().HasBindFacebook()) return answerNone();

  const auto onReply = [onFriends](const LocalSocialNetwork::GraphResult& result) {
    onFriends(result.error.empty() ? FriendsIn(Json::Parse(result.raw)) : Friends{});
    if (!result.error.empty()) CheckGraphAPIError(result.error, result.raw);
  };
  RequestFBData({this, [=](bool allowed) { allowed ? Network().Query(path, onReply) : answerNone(); }});
}

void FacebookManager::CheckGraphAPIError(std::string_view error, std::string_view raw) {
  constexpr int TokenRefused = 190, PasswordChanged = 460;
  BIManager::SendErrorEvent("FacebookGraphAPIError", Format("error : {0} result : {1}", error, raw));
  const Json cause = Json::Parse(raw)["error"];
  if (strcasecmp(cause["type"].AsString().c_str(), "oauthexception") == 0 && cause["code"].AsInt() == TokenRefused &&
      cause["error_subcode"].AsInt() == PasswordChanged)
    EventManager::Trigger(ReauthFacebookAccessTokenComfirmEvent{});
}

void FacebookManager::SendRequest(const std::vector<std::string>& facebookIds) {
  if (!facebookIds.empty()) Network().Post(Format("{0}/apprequests SEND Come play", facebookIds.front()));
}

bool FacebookManager::AppRequest(std::string_view message) {
  Network().Post(Format("apprequest {0}", message));
  return true;
}

bool FacebookManager::FeedShare(std::string_view link, std::string_view linkName, std::string_view linkDescription,
                                std::string_view picture) {
  Network().Post(Format("share {0} title={1} description={2} picture={3}", link, linkName, linkDescription, picture));
  return true;
}

}  // namespace larkmoor
