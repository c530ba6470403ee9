#pragma once
#include "engine/core/Log.h"
#include "engine/platform/Preferences.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/plugins/DeepLinkPlugin.h"

namespace larkmoor::DeepLinkModel {

// A link that has opened the game is noted and done with: no route leads anywhere.
inline void OnWorking(const DeepLinkEvent& link) {
  engine::Log::Info("In DeepLinkModel: deepLinkEvent.route = " + link.route);
  engine::Preferences::Shared().Delete(DeepLinkPlugin::QueryKey);
}

}  // namespace larkmoor::DeepLinkModel
