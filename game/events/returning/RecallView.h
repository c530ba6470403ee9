#pragma once
#include <string>

#include "game/config/ConfigSprite.h"

namespace larkmoor::Recall {
struct RecallTask;
}

// How a task of the welcome reads.
namespace larkmoor::RecallView {

std::string IconPath(const Recall::RecallTask& task);
inline SpritePtr Icon(const Recall::RecallTask& task) { return ConfigSprite(IconPath(task)); }
std::string Words(const Recall::RecallTask& task);

}  // namespace larkmoor::RecallView
