#pragma once

namespace larkmoor {

// Reads the tables and prepares the models that all scenes need: once after each start, and again when somebody has
// cleared SceneFsm::ClientInited.
void InitGameData();

}  // namespace larkmoor
