#pragma once

namespace larkmoor {

class HotelLevelCollection;

// What a second chance adds to a level before it goes on.
struct LevelChance {
  float seconds = 0;
  int guests = 0;
  bool soothes = false;  // all who wait are patient again
};

// How much a level can still gain towards its goal if it goes on with that chance. The game plays it to the end in
// thought, some times over, as a player would who never loses a moment; one time in four it gains that much. What takes
// more luck isn't worth buying.
int StillToCome(const HotelLevelCollection& level, const LevelChance& chance);

}  // namespace larkmoor
