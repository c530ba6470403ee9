#pragma once
#include <vector>

namespace larkmoor {

struct HotelWorldMapConfig;

// The way from one hotel to the next: its last room is finished, the ticket brings the reward, and the world map shows
// what has opened.
namespace WorldJourney {

std::vector<const HotelWorldMapConfig*> MapsOf(int worldId);  // in the order of their table
const HotelWorldMapConfig* MapBefore(int mapId);              // the one that opens it

struct Progress {
  int done = 0, all = 0;
};
Progress PlacesOf(const HotelWorldMapConfig& map);  // of all its rooms

void OnMapOpened(int mapId);                         // with the ticket of the map before, unless that has been taken
void ShowUnlockedMap(int mapId);                     // without
void GoOnFrom(const HotelWorldMapConfig& finished);  // to the next map; from the last one home, for the story's end

}  // namespace WorldJourney
}  // namespace larkmoor
