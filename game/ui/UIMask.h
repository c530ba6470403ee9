#pragma once

namespace larkmoor::UIMask {

// While anybody has asked for it, the windows that were there before can't be touched, and don't hear the back key.
// What opens in front of it, such as a question, can still be answered. Each call with true needs one with false; when
// the screen is reset (Events::OnResetUI), all are forgotten, since those who asked may have gone with it.
void Enable(bool enable);

// The same, but not counted: one call with false ends it, however many there were with true.
void EnableForAll(bool enable);

}  // namespace larkmoor::UIMask
