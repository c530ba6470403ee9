#pragma once

#include "engine/core/Routine.h"

// What greets the player once the board has slid in: a guide that is due, and in time the pad with its story.
namespace larkmoor::BoardArrival {

engine::Routine CheckForceGuide();

bool GivePad();  // unless there is one; false if there is none and no room for it
void TellOfEpicTasks(bool force);

}  // namespace larkmoor::BoardArrival
