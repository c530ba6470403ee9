#pragma once

namespace larkmoor {

// Reads all tables that the game needs from its start, so that nothing waits for them later.
void InitConfigs();

// The same, but what has been read before is read anew: the server may have sent other tables and texts since.
void ReloadConfigs();

}  // namespace larkmoor
