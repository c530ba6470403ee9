#pragma once

namespace larkmoor::WaitingManager {

// Takes all touches until it is closed or `timeOut` seconds have gone by. Nothing of it is seen before `delay`: most
// answers are there by then.
void OpenWindow(float timeOut = 30, float delay = 0);
void CloseWindow();
bool IsOpening();

}  // namespace larkmoor::WaitingManager
