#pragma once
#include "game/core/Manager.h"
#include "game/core/Registry.h"
#include "game/sdk/plugins/Providers.h"

namespace larkmoor {

class AdjustPlugin;
class APTPlugin;
class FirebasePlugin;

// The one road to the outside providers. Each is there only if it is configured and has started, so look first:
//
//   if (const auto& social = SDK::GetInstance().loginService) social->LogPurchaseEvent(1.99, "USD", productId);
class SDK : public Manager<SDK> {
 public:
  static SDK& GetInstance() { return Instance(); }

  void Initialize(bool isLowPowerDevice);  // once; a provider that fails stops no other
  void DisposePlugin(std::string_view pluginId);
  static constexpr bool GetiOSAddSignInWithAppleState() { return false; }  // its provider only says so

  static void TrackAttribution(std::string_view eventName, std::string_view info = "{}");  // if there is a provider
  // Tells all that follow purchases. One that was a test has earned nothing.
  static void TrackPurchase(std::string_view productId, std::string_view transactionId, int64_t cents, bool isTest);
  static void LogMessageReceived(std::string_view message, std::string_view stackTrace);  // reports an exception

  UserLoginDispatcher loginDispatcher, AppleLoginDispatcher;
  std::shared_ptr<IUserLogin> loginService, AppleLoginService;
  std::shared_ptr<FirebasePlugin> firebasePlugin;  // statistics
  std::shared_ptr<AdjustPlugin> adjustPlugin;      // where players come from
  std::shared_ptr<APTPlugin> AptPlugin;            // loading times
  GroupLogProvider logService;

  static inline constinit Hook<void()> StartAnalyticsService;  // what follows the start of the statistics

 private:
  bool initialized_ = false;
};

}  // namespace larkmoor
