#pragma once
#include <string>

#include "game/core/Registry.h"

// Switches and commands for testers. Nothing here is saved.
namespace larkmoor::DebugCmdExecute {

inline bool ShowDebugInfo = false;
inline bool isFBVersion = false;  // every guide counts as finished
inline bool isFBFriendVersion = true;

void QuitApp();
void ClearStorage();  // the save and all preferences

inline constinit Hook<void()> TryShowInterstitial, TryShowRewardedVideo;  // whatever the rules say
inline constinit Hook<std::string()> GetAdBufferStatus;

// Not open yet: each is to be filled by the feature that it works on.
inline constinit Hook<void()> ClearPopupInterval, SendNotification;
inline constinit Hook<void(int level)> SetRenderTextureAntiAliasing;

}  // namespace larkmoor::DebugCmdExecute
