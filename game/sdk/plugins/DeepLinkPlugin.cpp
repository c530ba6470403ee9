#include "game/sdk/plugins/DeepLinkPlugin.h"

#include "engine/core/Log.h"
#include "engine/platform/Preferences.h"
#include "game/core/Format.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/core/Utils.h"

namespace larkmoor {

void DeepLinkPlugin::LinkActivated(std::string_view address) {
  Log::Info(Format("a link of {0} letters has opened the game", address.size()));
  const size_t mark = address.find('?');
  const std::string_view query = mark == address.npos ? "" : address.substr(mark + 1);
  if (query.empty()) return;

  Preferences::Shared().SetText(QueryKey, query);  // first: whoever uses the link deletes it
  EventManager::Trigger(DeepLinkEvent(Utils::ParseQueryString(address)));
  BIManager::SendCommonGameEvent(CommonGameEventType::DeepLink, {address, query});
}

}  // namespace larkmoor
