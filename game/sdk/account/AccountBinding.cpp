// The part of AccountManager that ties a player to an account with a provider, and frees them again.
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/account/AppleLoginManager.h"
#include "game/sdk/account/FacebookManager.h"
#include "game/sdk/account/ProfileSync.h"
#include "game/sdk/core/DeviceHelper.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Account.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {
namespace {

void Store(const SBindFacebook& reply) {
  StorageCommon& save = CommonSave();
  if (!save.facebookId->empty()) return;
  save.facebookId = reply.FacebookId;
  save.facebookName = reply.FacebookName;  // an account that was unbound has left its own
  save.facebookEmail = reply.FacebookEmail;
}
void Store(const SBindApple& reply) {
  if (CommonSave().appleAccountId->empty()) CommonSave().appleAccountId = reply.AppleAccountId;
}
void Store(const SUnbindFacebook&) { CommonSave().facebookId = ""; }
void Store(const SUnbindApple&) { CommonSave().appleAccountId = ""; }

}  // namespace

bool AccountManager::HasBindFacebook() const { return !CommonSave().facebookId->empty(); }
bool AccountManager::NeedsSignIn() const {
  return HasBindFacebook() && APIManager::Instance().loginStatus() == LoginStatus::LOGOUT &&
         !FacebookManager::Instance().login.IsLoggedIn();
}
bool AccountManager::HasBindEmail() const { return !CommonSave().email->empty(); }
bool AccountManager::HasBindApple() const {
  return AppleLoginManager::IsCurrentPlatformSupported() && !CommonSave().appleAccountId->empty();
}
std::string AccountManager::GetFacebookId() const { return CommonSave().facebookId; }

bool AppleLoginManager::CanShowAppleLogin() {
  return IsCurrentPlatformSupported() && !AccountManager::Instance().HasBindApple();
}

void AccountManager::SignIn(ProviderLogin& provider, OnUser onUser, Callback<bool> onFailure, Callback<> onCancel) {
  provider.Login([=](const LoginOutcome& outcome) {
    if (outcome.error.err == kErrorUserCanceled && onCancel) return onCancel();
    if (outcome.error.Failed() || !outcome.userInfo || outcome.userInfo->userToken.empty()) return onFailure(false);
    onUser(*outcome.userInfo);
  });
}

template <class Request>
void AccountManager::BindWithServer(const Request& request, const UserInfo& user, Callback<bool> onDone) {
  if (!HasLogin()) return LoginAs(user, onDone);  // which binds, too

  const auto onReply = [onDone](const typename Request::Reply& reply) {
    Store(reply);
    ProfileSync::Instance().GetOrCreateProfile([onDone, reply](bool agreed) {
      Store(reply);                            // into the server's copy, if that was taken
      StorageChanges::syncForceRemote = true;  // the player will look for their progress on another device next
      onDone(agreed);
    });
  };
  const auto onError = [this, user, onDone](const ApiError& error) {
    Log::Warning("bind failure " + error.Text());
    ForgetRefusedAccount(error);
    if (error.code != ErrorCode::FacebookAlreadyBindedError && error.code != ErrorCode::AppleIdAlreadyBindedError)
      return onDone(false);
    Clear();
    LoginAs(user, onDone);
  };
  APIManager::Instance().Send(request, onReply, {this, onError});
}

// Whoever mistypes their password is asked again the next time.
void AccountManager::ForgetRefusedAccount(const ApiError& error) {
  if (error.code == ErrorCode::FacebookAuthExpireError) FacebookManager::Instance().login.LogOut({});
}

void AccountManager::BindFacebook(Callback<bool> onDone, Callback<> onCancel) {
  if (NeedsSignIn()) return Login(std::move(onDone), std::move(onCancel));
  if (HasBindFacebook()) return onDone(true);
  const auto bind = [this, onDone](const UserInfo& user) {
    BindWithServer(CBindFacebook{.FacebookToken = user.userToken}, user, onDone);
  };
  SignIn(FacebookManager::Instance().login, {this, bind}, onDone, onCancel);
}

void AccountManager::BindApple(Callback<bool> onDone, Callback<> onCancel) {
  if (HasBindApple()) return onDone(true);
  const auto bind = [this, onDone](const UserInfo& user) {
    BindWithServer(CBindApple{.AppleIdentityToken = user.appleIdentityToken,
                              .AppleAuthorizationCode = user.appleAuthorizationCode},
                   user, onDone);
  };
  SignIn(AppleLoginManager::Instance().login, {this, bind}, onDone, onCancel);
}

// It is the server that binds: once that agrees, the account is free, whatever the provider says.
template <class Request>
void AccountManager::Unbind(ProviderLogin& provider, Callback<bool> onDone) {
  const auto onReply = [provider = Ref<ProviderLogin>(&provider), onDone](const typename Request::Reply& reply) {
    Store(reply);
    StorageChanges::syncForceRemote = true;
    provider->LogOut([onDone](const LoginOutcome&) { onDone(true); });
  };
  APIManager::Instance().Send(Request{.DeviceId = DeviceHelper::GetDeviceId()}, onReply,
                              [onDone](const ApiError&) { onDone(false); });
}

void AccountManager::LogoutWithFacebook(Callback<bool> onDone) {
  Unbind<CUnbindFacebook>(FacebookManager::Instance().login, std::move(onDone));
}

void AccountManager::LogoutWithApple(Callback<bool> onDone) {
  if (!AppleLoginManager::IsCurrentPlatformSupported()) return onDone(false);
  Unbind<CUnbindApple>(AppleLoginManager::Instance().login, std::move(onDone));
}

}  // namespace larkmoor
