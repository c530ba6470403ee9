#pragma once
#include <cstdint>
#include <string_view>

#include "engine/app/Trace.h"

// Not open yet: no provider counts where players come from, so only the trace hears of it.
namespace larkmoor::AdjustPlugin {

inline void TrackEvent(std::string_view eventName, int64_t /*secondsInUTC*/, std::string_view /*info*/) {
  engine::Trace::Tell("attribution", eventName);
}

}  // namespace larkmoor::AdjustPlugin
