#pragma once
#include "game/sdk/plugins/Providers.h"

namespace larkmoor {

// Signs in with the social network, and tells it of adverts and purchases.
class FacebookSDKPlugin : public IUserLogin {
 public:
  static constexpr char Key[] = "FaceBook";

  explicit FacebookSDKPlugin(UserLoginDispatcher& dispatcher) : IUserLogin({"", Key, "1.0"}, dispatcher) {}
  void Initialize();

  bool CheckLoggedIn() const override;
  void Login(const Permissions& wanted) override;  // asks nobody while the last token grants all of them
  void ReauthToken(const Permissions& wanted) override;
  void ChangePermission(const Permissions& wanted) override;
  void RefreshUserInfo() override;
  void Logout() override;

  void LogAdEvent(AD_Type ad, AD_Event_Type event) override;
  void LogPurchaseEvent(double price, std::string_view currency, std::string_view productID) override;

  // For a network whose own screens cover the game: that stands still meanwhile.
  void OnGameVisibilityChanged(bool isGameShown);

 private:
  void AuthCallback(SDKError error);
  bool TakeToken(UserInfo into = {});

  std::optional<float> lastTimeScale_;  // while the game is hidden
};

}  // namespace larkmoor
