#pragma once

namespace larkmoor {

class HotelLevelCollection;

// What a second chance adds to a level before it goes on.
struct LevelChance {
  float seconds = 0;
  int guests = 0;
  bool soothes = false;  // all who wait are patient again
};

// The most that a level can still gain towards its goal if it goes on with that chance. Everybody who is in the hotel
// or yet to come is followed through the rest of their stay: they are served at once, get the next room that is free,
// and choose the dearest room and dishes that this level and today's upgrades offer. What they would pay after the end
// doesn't count.
int StillToCome(const HotelLevelCollection& level, const LevelChance& chance);

}  // namespace larkmoor
