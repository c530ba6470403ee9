#pragma once
#include <filesystem>
#include <string_view>

#include "game/core/Manager.h"

namespace larkmoor::UISnapShotModel {

// Draws a template that nobody sees, as it would stand on the screen, into a PNG or JPEG file. `prepare` fills it
// first.
bool SnapShot(std::string_view path, const std::filesystem::path& file, const Callback<SceneObject&>& prepare = {});

}  // namespace larkmoor::UISnapShotModel
