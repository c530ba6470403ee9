#pragma once

// What the save needs before it is played with.
namespace larkmoor::PlayerSave {

bool IsNew();              // until it is set up
void SetUpNewPlayer();     // gives what the tables say, once for each save
void RemoveDoubledMaps();  // that older versions left behind: locked entries go
void RepairMapLevels();    // each map is at a level of its own
// The highest level may only be one of the hotel's own maps, not of an event that is over by now.
void TryFixErrorMaxLevel();

}  // namespace larkmoor::PlayerSave
