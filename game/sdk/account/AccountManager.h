#pragma once
#include "game/core/Backoff.h"
#include "game/core/Manager.h"
#include "game/sdk/account/StoredLogin.h"

namespace larkmoor {

struct ApiError;
struct CLogin;
struct SLogin;
struct UserInfo;
class ProviderLogin;

// Who plays, as the game server knows them. It keeps the login alive by itself: a token that has run out is renewed,
// and a login that has failed is tried again every half minute.
//
// Each operation calls back exactly once, perhaps before it returns. `onCancel`, if there is one, comes in place of
// `onDone` when the player leaves a provider's dialog. A login or binding is done once the save has been compared with
// the server's (ProfileSync), which may take a choice of the player's.
class AccountManager : public Manager<AccountManager> {
 public:
  static constexpr float AUTO_LOGIN_INTERVAL = 30;            // seconds
  static constexpr char ReauthKey[] = "FBAccessTokenReauth";  // a preference; 1: sign in anew at the next login

  static constexpr char OwnServer[] = "own";  // the one inside the game, which no other device can reach

  void UseServer(std::string name) { server_ = std::move(name); }  // before Init: tokens are good for one server only
  bool UsesOwnServer() const { return server_ == OwnServer; }
  void Init();  // after the save is read; later calls do nothing
  bool Inited() const { return inited_; }
  bool HasLogin() const;

  // By the stored token, else by the account that is bound, else by this device. Waits for a login that is under way.
  void Login(Callback<bool> onDone, Callback<> onCancel = {});
  // These fail while another is under way.
  void Login(CLogin request, Callback<bool> onDone);
  void LoginWithDeviceId(Callback<bool> onDone);
  void LoginWithFacebook(const std::string& facebookToken, Callback<bool> onDone);
  void LoginWithEmailAndPassword(const std::string& email, const std::string& password, Callback<bool> onDone);
  void Clear();  // logs out, on this device only

  bool HasBindFacebook() const;
  bool MayPlayElsewhere() const { return HasBindFacebook() && !UsesOwnServer(); }  // on another computer
  bool NeedsSignIn() const;  // an account is bound, but nobody is signed in to it, and so the player isn't logged in
  bool HasBindApple() const;
  bool HasBindEmail() const;
  std::string GetFacebookId() const;

  // An account that belongs to another player already makes this device that player's.
  void BindFacebook(Callback<bool> onDone, Callback<> onCancel = {});
  void BindApple(Callback<bool> onDone, Callback<> onCancel = {});
  void LogoutWithFacebook(Callback<bool> onDone);  // unbinds
  void LogoutWithApple(Callback<bool> onDone);

  void OnUpdate() override;

 private:
  using OnUser = Callback<const UserInfo&>;

  Routine LoginAfterTheRunningOne(Callback<bool> onDone);
  void LoginWithProvider(ProviderLogin& provider, Callback<bool> onDone, Callback<> onCancel);
  void LoginAs(const UserInfo& user, Callback<bool> onDone);
  void Reauthorize(Callback<bool> onDone);
  void OnLoginSuccess(const SLogin& reply);
  void OnTokenExpire();
  void OnRefreshTokenExpire();
  void KeepTokens();
  static void RefreshActiveDays();

  // AccountBinding.cpp
  void SignIn(ProviderLogin& provider, OnUser onUser, Callback<bool> onFailure, Callback<> onCancel);
  template <class Request>
  void BindWithServer(const Request& request, const UserInfo& user, Callback<bool> onDone);
  static void ForgetRefusedAccount(const ApiError& error);
  template <class Request>
  void Unbind(ProviderLogin& provider, Callback<bool> onDone);

  std::string server_;
  StoredLogin stored_;
  int loginsUnderWay_ = 0;  // until their saves are compared
  float autoLoginTimer_ = 0, refreshActiveTimer_ = 0;
  bool inited_ = false, retries_ = false;
  Backoff renewals_;  // while the server refuses the very tokens that it gives
  double renewedAt_ = -AUTO_LOGIN_INTERVAL;
};

}  // namespace larkmoor
