#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the room of the cherry blossom season.
class SakuraHomeModel : public Manager<SakuraHomeModel> {
 public:
  bool EnterSakuraRoomNoEffect() { return false; }  // whether it is entered
};

}  // namespace larkmoor
