#pragma once
#include <string>

#include "game/core/Registry.h"

// Switches and commands for testers. Nothing here is saved.
namespace larkmoor::DebugCmdExecute {

inline bool isFBVersion = false;  // every guide counts as finished

void QuitApp();
void ClearStorage();  // the save and all preferences

inline constinit Hook<void()> TryShowInterstitial, TryShowRewardedVideo;  // whatever the rules say
inline constinit Hook<std::string()> GetAdBufferStatus;
inline constinit Hook<void()> ClearPopupInterval;  // every kind of popup may come again at once
inline constinit Hook<void()> SendNotification;    // every reminder of the table, five seconds from now
inline constinit Hook<void(int samples)> SetRenderTextureAntiAliasing;  // for the pictures of rooms that follow

}  // namespace larkmoor::DebugCmdExecute
