#pragma once

// Frame rate, memory and network in a corner of the screen. They are hidden until a tester asks, and then stay so over
// restarts.
namespace larkmoor::DebugOverlays {

void Install();  // with the buttons for them and for the menu; once is as good as twice
void Toggle();

}  // namespace larkmoor::DebugOverlays
