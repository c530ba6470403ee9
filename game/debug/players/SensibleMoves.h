#pragma once
#include <string_view>

#include "engine/core/Routine.h"

// What features know to do in their own windows (game/flow/SensibleMove.h). In scripts, `solve` does that in the window
// in front for as long as there is something.
namespace larkmoor::SensibleMoves {

bool Next(std::string_view window, std::string_view goal = {});  // whether there is one
engine::Routine Make(std::string_view window, std::string_view goal = {});

}  // namespace larkmoor::SensibleMoves
