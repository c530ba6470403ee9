#pragma once

namespace larkmoor::UIMask {

// While anybody has asked for it, nothing can be touched, and the back key does nothing. Each call with true needs one
// with false: an engine::InputBlock does that by itself, also when a routine ends early.
void Enable(bool enable);

}  // namespace larkmoor::UIMask
