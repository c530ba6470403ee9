#include "game/sdk/analytics/AnalyticsService.h"

#include "engine/core/MainThread.h"
#include "game/core/Format.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/plugins/SDK.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageManager.h"

namespace larkmoor {

FILL_HOOK(SDK::StartAnalyticsService, [] { AnalyticsService::Instance(); });

void AnalyticsService::OnUpdate() {
  if (userIdSet_ || !StorageManager::Instance().Inited() || CommonSave().playerId == 0) return;
  userIdSet_ = true;
  WriteProviderLog("analytics", Format("user {0}", *CommonSave().playerId));
}

void AnalyticsService::OnTokenReceived(std::string token) {
  PostToMain([token = std::move(token)] {
    Log::Info("a registration token has arrived");
    EventManager::Trigger(FirebaseInstanceIdReceived{token});
    BIManager::SendCommonGameEvent(CommonGameEventType::FirebaseIdUpdated, {token});
    if (StorageManager::Instance().Inited()) CommonSave().firebaseInstanceId = token;
  });
}

void AnalyticsService::OnMessageReceived(std::string_view message) {
  Log::Info(Format("a message of {0} bytes has arrived", message.size()));
}

}  // namespace larkmoor
