#pragma once

namespace larkmoor {

// Reads all tables that the game needs from its start, so that nothing waits for them later.
void InitConfigs();

}  // namespace larkmoor
