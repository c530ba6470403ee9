#pragma once
#include "game/sdk/account/ProviderLogin.h"
#include "game/sdk/plugins/SDK.h"

namespace larkmoor {

class AppleLoginManager : public Manager<AppleLoginManager> {
 public:
  static constexpr bool IsCurrentPlatformSupported() { return SDK::GetiOSAddSignInWithAppleState(); }
  static bool CanShowAppleLogin();

  ProviderLogin login{SDK::GetInstance().AppleLoginService, SDK::GetInstance().AppleLoginDispatcher};
};

}  // namespace larkmoor
