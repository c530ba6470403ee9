#include "game/sdk/plugins/SDK.h"

#include <sstream>

#include "game/sdk/ads/AdsManager.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/analytics/BiEventCommon.h"
#include "game/sdk/plugins/APTPlugin.h"
#include "game/sdk/plugins/AdjustPlugin.h"
#include "game/sdk/plugins/AppleSignInPlugin.h"
#include "game/sdk/plugins/FacebookSDKPlugin.h"
#include "game/sdk/plugins/FirebasePlugin.h"
#include "game/sdk/plugins/PluginsInfoManager.h"

namespace larkmoor {
namespace {

template <class Plugin, class Slot, class... Given>
void StartIfConfigured(Slot& slot, Given&... given) {
  Guarded(Plugin::Key, [&] {
    if (!PluginsInfoManager::Instance().UsePlugin(Plugin::Key)) return;
    auto plugin = std::make_shared<Plugin>(given...);
    plugin->Initialize();
    slot = std::move(plugin);
  });
}

}  // namespace

void SDK::Initialize(bool isLowPowerDevice) {
  if (std::exchange(initialized_, true)) return;
  StartIfConfigured<FirebasePlugin>(firebasePlugin);
  if (firebasePlugin) Guarded("the analytics service", StartAnalyticsService);
  StartIfConfigured<FacebookSDKPlugin>(loginService, loginDispatcher);
  AppleLoginService = std::make_shared<AppleSignInPlugin>(AppleLoginDispatcher);
  StartIfConfigured<AdjustPlugin>(adjustPlugin);
  Guarded("the adverts", [&] { AdsManager::Instance().Initialize(isLowPowerDevice); });
  StartIfConfigured<APTPlugin>(AptPlugin);
}

void SDK::DisposePlugin(std::string_view pluginId) {
  if (loginService) loginService->DisposePlugin(pluginId);
  AdsManager::Instance().Clear();
  logService.DisposePlugin(pluginId);
  Log::Info(std::string(pluginId) + " is disposed!");
}

void SDK::TrackAttribution(std::string_view eventName, std::string_view info) {
  if (const auto& provider = GetInstance().adjustPlugin) provider->TrackEvent(eventName, 0, info);
}

void SDK::TrackPurchase(std::string_view productId, std::string_view transactionId, int64_t cents, bool isTest) {
  const double dollars = double(cents) / 100;
  Json purchase;
  purchase.Set("price", dollars).Set("currency", "USD").Set("transactionId", transactionId);
  TrackAttribution("purchase", purchase.Set("isTest", isTest).Set("productId", productId).Text());
  const auto& social = GetInstance().loginService;
  if (social && !isTest) social->LogPurchaseEvent(dollars, "USD", productId);
}

void SDK::LogMessageReceived(std::string_view message, std::string_view stackTrace) {
  BiEventCommon::ErrorEvent error;
  error.Errmsg = message;
  error.LogType = "Exception";
  std::istringstream lines{std::string(stackTrace)};
  for (std::string line; std::getline(lines, line);) error.Stacks.push_back(line);
  BIManager::SendErrorEvent(std::move(error));
}

}  // namespace larkmoor
