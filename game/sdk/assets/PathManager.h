#pragma once
#include <string>

#include "game/core/Format.h"

namespace larkmoor::PathManager {

// The paths of assets that belong to a room, by the number of its art, or that several screens share.

inline std::string RoomTemplate(int resId) { return Format("RoomRes/Prefabs/Room/Room{0}", resId); }
inline std::string RoomConfig(int resId) { return Format("RoomRes/Configs/Room/Room{0}", resId); }

inline std::string HomeTemplates(const std::string& name) { return "UI/Home/" + name; }
inline std::string HotelEffects(const std::string& name) { return "UI/HotelEffects/" + name; }

}  // namespace larkmoor::PathManager
