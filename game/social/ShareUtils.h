#pragma once
#include <string>

#include "engine/render/Bitmap.h"

// Not open yet: showing pictures to friends. There is nobody to hand them to.
namespace larkmoor::ShareUtils {

inline bool CanShare() { return false; }
inline void ShareImg(const engine::Bitmap&, const std::string& /*title*/, const std::string& /*text*/) {}

}  // namespace larkmoor::ShareUtils
