#pragma once

// Whether the game's log lines are heard.
namespace larkmoor::LogSwitch {

bool IsOn();
void Set(bool on);

}  // namespace larkmoor::LogSwitch
