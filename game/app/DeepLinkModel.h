/*
 * Reports a numeric invite_code from a link as a change of attribution, then deletes the stored
 * query.
 */
#pragma once
#include "engine/core/Log.h"
#include "engine/platform/Preferences.h"
#include "game/core/TextParse.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/plugins/AdjustPlugin.h"
#include "game/sdk/plugins/DeepLinkPlugin.h"
#include "game/sdk/plugins/SDK.h"

namespace larkmoor::DeepLinkModel {

// What a link that has opened the game brings: an invitation. No route leads anywhere.
inline void OnWorking(const DeepLinkEvent& link) {
  engine::Log::Info("In DeepLinkModel: deepLinkEvent.route = " + link.route);
  const auto code = link.rawData.find("invite_code");
  const auto& attribution = SDK::GetInstance().adjustPlugin;
  // The whole code must be a number that fits 64 bits, so 12a is refused. Without the attribution
  // plugin nothing is reported.
  if (attribution && code != link.rawData.end() && CommonUtils::ParseExactly<uint64_t>(code->second))
    attribution->OnAttributionChanged({.trackerName = "Invite", .campaign = "Invite", .clickLabel = code->second});
  // The query goes even if no code was accepted.
  engine::Preferences::Shared().Delete(DeepLinkPlugin::QueryKey);
}

}  // namespace larkmoor::DeepLinkModel
