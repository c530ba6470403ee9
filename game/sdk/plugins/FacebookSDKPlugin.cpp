#include "game/sdk/plugins/FacebookSDKPlugin.h"

#include "engine/types/Json.h"
#include "game/core/Format.h"
#include "game/sdk/plugins/LocalSocialNetwork.h"

namespace larkmoor {
namespace {

LocalSocialNetwork& Network() { return LocalSocialNetwork::Instance(); }

SDKError NotSignedIn() { return {kErrorNotLogin, 0, "should login first"}; }

}  // namespace

void FacebookSDKPlugin::Initialize() { Network().Post("ActivateApp"); }

bool FacebookSDKPlugin::CheckLoggedIn() const { return user_ && Network().CurrentToken(); }

bool FacebookSDKPlugin::TakeToken(UserInfo into) {
  const auto token = Network().CurrentToken();
  if (!token) return false;
  into.userToken = token->text;
  into.userId = token->userId;
  into.status = kLoginStatusUserLogin;
  into.userPermissions = token->granted;
  user_ = std::move(into);
  return true;
}

void FacebookSDKPlugin::Login(const Permissions& wanted) {
  const auto token = Network().CurrentToken();
  const auto granted = [&](UserPermission permission) {
    return permission == kUserPermissionLoginToken || std::ranges::count(token->granted, permission) > 0;
  };
  if (token && std::ranges::all_of(wanted, granted)) return AuthCallback({});
  Network().LogIn(wanted, {this, &FacebookSDKPlugin::AuthCallback});
}

// An earlier token that still holds is as good as a new one, however the dialog has ended.
void FacebookSDKPlugin::AuthCallback(SDKError error) {
  dispatcher_.onLoginOver(TakeToken() ? Outcome() : Outcome(std::move(error)));
}

void FacebookSDKPlugin::ReauthToken(const Permissions& wanted) {
  Network().LogIn(wanted, {this, [this](const SDKError& error) {
                             if (!error.Failed()) TakeToken();
                             dispatcher_.onReauthAccessTokenOver(Outcome(error));
                           }});
}

void FacebookSDKPlugin::ChangePermission(const Permissions& wanted) {
  Network().LogIn(wanted, {this, [this](SDKError error) {
                             if (!error.Failed() && !(user_ && TakeToken(*user_))) error = NotSignedIn();
                             dispatcher_.onChangePermissionOver(Outcome(error));
                           }});
}

void FacebookSDKPlugin::RefreshUserInfo() {
  Network().Query("me", {this, [this](const LocalSocialNetwork::GraphResult& result) {
                           SDKError error;
                           if (!user_) {
                             error = NotSignedIn();
                           } else if (!result.error.empty()) {
                             error = {kErrorChannelError, -1, result.error};
                           } else {
                             const Json me = Json::Parse(result.raw);
                             user_->userName = me["name"].AsString();
                             user_->email = me["email"].AsString();
                           }
                           dispatcher_.onRefreshUserInfoOver(Outcome(error));
                         }});
}

void FacebookSDKPlugin::Logout() {
  Network().LogOut();
  user_.reset();
  dispatcher_.onLogoutOver(Outcome());
}

void FacebookSDKPlugin::LogAdEvent(AD_Type ad, AD_Event_Type event) {
  if (ad != AD_Type::Interstitial && ad != AD_Type::RewardVideo) return Log::Warning("Ad Type Not Supported");
  Network().Post(Format("{0} ad_type={1}", event == AD_Event_Type::Click ? "AdClick" : "AdImpression",
                        ad == AD_Type::Interstitial ? "Interstitial" : "Rewarded"));
}

void FacebookSDKPlugin::LogPurchaseEvent(double price, std::string_view currency, std::string_view productID) {
  Network().Post(Format("Purchase {0:0.##} {1} product_id={2}", price, currency, productID));
}

void FacebookSDKPlugin::OnGameVisibilityChanged(bool isGameShown) {
  Clock& clock = World::Current().clock;
  if (isGameShown && lastTimeScale_) {
    clock.SetScale(*std::exchange(lastTimeScale_, std::nullopt));
  } else if (!isGameShown && !lastTimeScale_) {
    lastTimeScale_ = clock.Scale();
    clock.SetScale(0);
  }
}

}  // namespace larkmoor
