#pragma once
#include "game/sdk/plugins/Providers.h"

namespace larkmoor {

// This platform has no such sign-in, and that is the answer to all who ask.
class AppleSignInPlugin : public IUserLogin {
 public:
  explicit AppleSignInPlugin(UserLoginDispatcher& dispatcher) : IUserLogin({"", "Apple", "1.0"}, dispatcher) {}

  void Login(const Permissions&) override { dispatcher_.onLoginOver(Refusal()); }
  void ReauthToken(const Permissions&) override { dispatcher_.onReauthAccessTokenOver(Refusal()); }
  void ChangePermission(const Permissions&) override { dispatcher_.onChangePermissionOver(Refusal()); }
  void RefreshUserInfo() override { dispatcher_.onRefreshUserInfoOver(Refusal()); }
  void Logout() override { dispatcher_.onLogoutOver(Outcome()); }

 private:
  LoginOutcome Refusal() const { return Outcome({kErrorNotSupported, 0, "not supported on this platform"}); }
};

}  // namespace larkmoor
