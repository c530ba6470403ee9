#pragma once
#include <string>
#include <string_view>

#include "engine/app/Trace.h"

// Not open yet: here reports will wait for the server. Until then they end in the trace.
namespace larkmoor::ReportQueue {

inline void Add(std::string_view payloadType, std::string_view payload) {
  engine::Trace::Tell("unsent", std::string(payloadType) + ", " + std::to_string(payload.size()) + " bytes");
}
inline void SaveToLocal() {}

}  // namespace larkmoor::ReportQueue
