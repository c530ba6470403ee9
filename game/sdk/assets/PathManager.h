#pragma once
#include <string>

namespace larkmoor::PathManager {

// Paths that several screens share.
inline std::string HomeTemplates(const std::string& name) { return "UI/Home/" + name; }
inline std::string HotelEffects(const std::string& name) { return "UI/HotelEffects/" + name; }

}  // namespace larkmoor::PathManager
