#pragma once

// The inspector: values of the running game, seen and changed while it is played.
namespace larkmoor::InGameMemInspector {

bool IsOn();
void SetOn(bool on);

}  // namespace larkmoor::InGameMemInspector
