#pragma once

// One-tap cheats and switches, by category. Tapping an option's name pins it to the top, where it stays over restarts.
namespace larkmoor::DebugConsole {

void Open();

}  // namespace larkmoor::DebugConsole
