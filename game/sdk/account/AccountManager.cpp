#include "game/sdk/account/AccountManager.h"

#include "engine/platform/Preferences.h"
#include "game/sdk/account/AppleLoginManager.h"
#include "game/sdk/account/FacebookManager.h"
#include "game/sdk/account/ProfileSync.h"
#include "game/sdk/account/RaiseAndReport.h"
#include "game/sdk/core/DeviceHelper.h"
#include "game/sdk/core/RemoteConfigHooks.h"
#include "game/sdk/core/TorvelNativeBridge.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/protocol/Account.h"
#include "game/sdk/protocol/Proofs.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"

namespace larkmoor {
namespace {

using Report = CommonGameEventType;
constexpr float ActiveDaysInterval = 20;  // seconds

ApiSession& Session() { return APIManager::Instance().session; }

void DescribeDevice(CLogin& request) {
  const StorageCommon& save = CommonSave();
  request.AdjustId = save.adjustId;
  request.InviteCode = save.inviteCode;
  request.Idfa = save.idfa;
  request.Idfv = save.idfv;
  request.GpsAdid = save.gaid;
  request.FirebaseInstanceId = save.firebaseInstanceId;
  request.GroupId = RemoteConfigHooks::GetGroups();
  request.DeviceId = DeviceHelper::GetDeviceId();
  request.Platform = DeviceHelper::GetPlatform();
}

void UpdateStorageAfterLogin(const SLogin& reply) {
  StorageCommon& save = CommonSave();
  if (save.playerId != reply.PlayerId) save.extensions.Clear();
  save.playerId = reply.PlayerId;
  if (!reply.FacebookId.empty()) save.facebookId = reply.FacebookId;
  if (!reply.FacebookName.empty()) save.facebookName = reply.FacebookName;
  if (!reply.FacebookEmail.empty()) save.facebookEmail = reply.FacebookEmail;

  if (save.installedAt == 0) save.installedAt = reply.Timestamp;
  if (save.appleAccountId->empty()) save.appleAccountId = reply.AppleAccountId;
  if (!reply.Region) return;
  if (save.country->empty()) save.country = reply.Region->CountryCode;
  if (save.region->empty()) save.region = reply.Region->RegionCode;
  if (save.timeZone->empty()) save.timeZone = reply.Region->TimeZone;
}

Callback<bool> OnlyLogged(std::string what) {
  return [what](bool done) { Log::Info(what + " result = " + ReportText(done).text); };
}

}  // namespace

void AccountManager::Init() {
  if (std::exchange(inited_, true)) return;
  ApiSession& session = Session();
  session.onTokenExpire.Add(this, &AccountManager::OnTokenExpire);
  session.onRefreshTokenExpire.Add(this, &AccountManager::OnRefreshTokenExpire);
  session.onClear.Add(this, &AccountManager::Clear);
  ProfileSync::Instance();

  stored_ = StoredLogin::Read();
  if (session.host.empty() || (!stored_.server.empty() && stored_.server != server_)) {
    stored_.token = stored_.refreshToken = "";  // only here: they stay stored for their own server
    return;
  }
  // A save that was lost or exchanged since must meet the server's first, and a login brings that about.
  const uint64_t player = CommonSave().playerId;
  const bool sameSave = player != 0 && (stored_.playerId == 0 || stored_.playerId == player);
  if (!stored_.token.empty() && DeviceHelper::CurrentTimeMillis() < stored_.tokenExpire && sameSave) {
    session.status = LoginStatus::LOGIN;
    session.token = stored_.token;
    session.tokenExpire = stored_.tokenExpire;
  } else if (!stored_.refreshToken.empty()) {
    session.status = LoginStatus::TOKEN_EXPIRED;
  }
}

bool AccountManager::HasLogin() const { return APIManager::Instance().HasLogin(); }

// --- Logging in

void AccountManager::Login(Callback<bool> onDone, Callback<> onCancel) {
  retries_ = true;
  if (loginsUnderWay_ > 0 || Session().status == LoginStatus::TOKEN_EXPIRED) {
    Start(LoginAfterTheRunningOne(std::move(onDone)));
  } else if (HasLogin()) {
    if (Preferences::Shared().GetInt(ReauthKey) == 1) {
      Reauthorize(onDone);
    } else if (MayPlayElsewhere()) {
      const auto onCompared = [this, onDone](bool agreed) {
        if (agreed || HasLogin()) return onDone(agreed);
        Start(LoginAfterTheRunningOne(onDone));  // the server has refused the token
      };
      ProfileSync::Instance().GetOrCreateProfile({this, onCompared});
    } else {
      onDone(true);
    }
    RemoteConfigHooks::OnLoginSuccess();
  } else if (!APIManager::Instance().HasNetwork()) {
    onDone(false);  // before anybody is asked for their name in vain
  } else if (HasBindFacebook()) {
    LoginWithProvider(FacebookManager::Instance().login, onDone, onCancel);
  } else if (HasBindApple()) {
    LoginWithProvider(AppleLoginManager::Instance().login, onDone, onCancel);
  } else {
    LoginWithDeviceId(std::move(onDone));
  }
}

Routine AccountManager::LoginAfterTheRunningOne(Callback<bool> onDone) {
  co_await Until{[this] { return loginsUnderWay_ == 0 && Session().status != LoginStatus::TOKEN_EXPIRED; }};
  onDone(HasLogin());
}

void AccountManager::LoginWithProvider(ProviderLogin& provider, Callback<bool> onDone, Callback<> onCancel) {
  const auto declined = [this, onDone, onCancel] {
    Log::Info("login: user canceled");
    retries_ = false;  // they would be asked again every half minute
    onCancel ? onCancel() : onDone(false);
  };
  SignIn(provider, {this, [this, onDone](const UserInfo& user) { LoginAs(user, onDone); }}, onDone, {this, declined});
}

void AccountManager::Reauthorize(Callback<bool> onDone) {
  RaiseAndReport(ReauthFacebookAccessTokenPopEvent{}, Report::ReauthFacebookAccessTokenPop);
  const auto onOutcome = [this, onDone](const LoginOutcome& outcome) {
    if (outcome.error.Failed() || !outcome.userInfo) {
      RaiseAndReport(ReauthFacebookAccessTokenFailureEvent{}, Report::ReauthFacebookAccessTokenFailure);
      return onDone(false);
    }
    RaiseAndReport(ReauthFacebookAccessTokenSuccessEvent{}, Report::ReauthFacebookAccessTokenSuccess);
    Preferences::Shared().SetInt(ReauthKey, 0);
    LoginAs(*outcome.userInfo, onDone);
  };
  FacebookManager::Instance().login.Reauthorize({this, onOutcome});
}

void AccountManager::LoginAs(const UserInfo& user, Callback<bool> onDone) {
  if (user.appleIdentityToken.empty()) return LoginWithFacebook(user.userToken, std::move(onDone));
  Login(CLogin{.AppleIdentityToken = user.appleIdentityToken, .AppleAuthorizationCode = user.appleAuthorizationCode},
        std::move(onDone));
}

void AccountManager::LoginWithDeviceId(Callback<bool> onDone) {
  Login(CLogin{.Checksum = DeviceChecksum(DeviceHelper::GetDeviceId(), Session().secret),
               .OldDeviceId = TorvelNativeBridge::getDeivceId()},
        std::move(onDone));
}

void AccountManager::LoginWithFacebook(const std::string& facebookToken, Callback<bool> onDone) {
  Login(CLogin{.FacebookToken = facebookToken}, std::move(onDone));
}

void AccountManager::LoginWithEmailAndPassword(const std::string& email, const std::string& password,
                                               Callback<bool> onDone) {
  Login(CLogin{.Email = email, .Password = password}, std::move(onDone));
}

void AccountManager::Login(CLogin request, Callback<bool> onDone) {
  if (Session().status == LoginStatus::LOGIN_LOCKING) {
    Log::Info("LOGIN_LOCKING");
    return onDone(false);
  }
  Session().status = LoginStatus::LOGIN_LOCKING;
  ++loginsUnderWay_;
  DescribeDevice(request);
  BIManager::SendCommonGameEvent(Report::LoginStart);

  const auto onReply = [this, onDone](const SLogin& reply) {
    BIManager::SendCommonGameEvent(Report::LoginSuccess);
    OnLoginSuccess(reply);
    ProfileSync::Instance().GetOrCreateProfile({this, [this, onDone, reply](bool agreed) {
                                                  // The server's copy may be older than what the login has told.
                                                  if (stored_.token == reply.Token) UpdateStorageAfterLogin(reply);
                                                  --loginsUnderWay_;
                                                  onDone(agreed);
                                                }});
  };
  const auto onError = [this, onDone](const ApiError& error) {
    BIManager::SendCommonGameEvent(Report::LoginFailure, {ToString(error.code), error.message});
    Log::Warning("login failed " + error.Text());
    Session().status = LoginStatus::LOGOUT;
    --loginsUnderWay_;
    ForgetRefusedAccount(error);
    onDone(false);
  };
  APIManager::Instance().Send(request, {this, onReply}, {this, onError});
}

void AccountManager::OnLoginSuccess(const SLogin& reply) {
  const bool otherServer = !stored_.server.empty() && stored_.server != server_;
  if (otherServer || CommonSave().playerId != reply.PlayerId) ProfileSync::Instance().ForgetServerCopy();
  // Where the server doesn't say how long the token lasts, it says when that has run out.
  const uint64_t expire = reply.Expire ? DeviceHelper::CurrentTimeMillis() + reply.Expire : StoredLogin::Never;
  stored_ = {reply.Token, reply.RefreshToken, expire, server_, reply.PlayerId};
  KeepTokens();
  Session().status = LoginStatus::LOGIN;
  UpdateStorageAfterLogin(reply);

  EventManager::Trigger(LoginEvent{});
  APIManager::Instance().HeartBeat();
  APIManager::Instance().CloseWebsocket();  // it opens again with the new token
  Guarded("the remote configuration", [&] {
    RemoteConfigHooks::SetGroupId(reply.GroupId);
    RemoteConfigHooks::OnLoginSuccess();
  });
}

// --- Tokens

void AccountManager::KeepTokens() {
  Session().token = stored_.token;
  Session().tokenExpire = stored_.tokenExpire;
  stored_.Write();
}

void AccountManager::OnTokenExpire() {
  stored_.token.clear();
  KeepTokens();
  GameClock().RealTime() < renewedAt_ + AUTO_LOGIN_INTERVAL ? renewals_.Failed() : renewals_.Succeeded();
  if (HasLogin()) Session().status = stored_.refreshToken.empty() ? LoginStatus::LOGOUT : LoginStatus::TOKEN_EXPIRED;
}

void AccountManager::OnRefreshTokenExpire() {
  Clear();
  if (server_ == OwnServer) {  // its memory was lost, and a login begins anew
    autoLoginTimer_ = AUTO_LOGIN_INTERVAL;
    return;
  }
  RaiseAndReport(AccountLoginOtherDeviceEvent{}, Report::AccountLoginOtherDevice);
}

void AccountManager::Clear() {
  stored_.token = stored_.refreshToken = "";
  KeepTokens();
  Session().status = LoginStatus::LOGOUT;
  APIManager::Instance().CloseWebsocket();
}

void AccountManager::OnUpdate() {
  if (!inited_) return;
  const float passed = GameClock().RealDelta();
  if (retries_ && Session().status == LoginStatus::LOGOUT && (autoLoginTimer_ += passed) > AUTO_LOGIN_INTERVAL &&
      APIManager::Instance().HasNetwork()) {
    autoLoginTimer_ = 0;
    Login(OnlyLogged("AutoLogin"));
  }
  if (Session().status == LoginStatus::TOKEN_EXPIRED && !renewals_.Resting()) {
    renewedAt_ = GameClock().RealTime();
    Login(CLogin{.RefreshToken = stored_.refreshToken}, OnlyLogged("relogin"));
  }

  if ((refreshActiveTimer_ += passed) <= ActiveDaysInterval) return;
  refreshActiveTimer_ = 0;
  RefreshActiveDays();
}

void AccountManager::RefreshActiveDays() {
  StorageActiveData& active = CommonSave().activeData;
  const int days = DayOf(DeviceNow()) - DayOf(active.lastActiveTime.When());
  if (days <= 0) return;
  ++active.totalActiveDays;
  active.lastActiveTime = DeviceNow();
  active.continuousActiveDays = days == 1 ? active.continuousActiveDays + 1 : 1;
}

}  // namespace larkmoor
