/*
 * Declares the events about downloads, login and remote settings as constants; nearly all are bare
 * signals, so listeners have to fetch the new state themselves.
 */
#pragma once
#include "game/core/Event.h"

// Logging in, downloading, and what the server configures.
namespace larkmoor::Events {

inline constexpr Event<> DOWNLOAD_ERROR{"DOWNLOAD_ERROR"};
inline constexpr Event<> DOWNLOAD_FINISH{"DOWNLOAD_FINISH"};
// The float is a time scale, so 1 stands for normal speed and not for a finished load.
inline constexpr Event<float /*time scale*/> SPEED_UP_LOADING_ANIMATION{"SPEED_UP_LOADING_ANIMATION"};
inline constexpr Event<> USER_GROUP_INIT_FINISHED{"USER_GROUP_INIT_FINISHED"};
inline constexpr Event<> GetRemoteMainBtnConfig{"GetRemoteMainBtnConfig"};
inline constexpr Event<> OnControlCenterUpdate{"OnControlCenterUpdate"};
inline constexpr Event<> OnConfigHubUpdated{"OnConfigHubUpdated"};
inline constexpr Event<> LOGIN_STATE_CHANGED{"LOGIN_STATE_CHANGED"};

}  // namespace larkmoor::Events
