#pragma once
#include "engine/types/Wire.h"
#include "game/sdk/protocol/Platform.h"

// What the game and its server say to each other lies in this folder, a file for each subject. A request is called
// C<Name>, and names its reply, S<Name>.

namespace larkmoor {
using namespace engine;

ENUM(PlayerType, Guest, Facebook, Email)

struct ClientConfig : Message {
  RECORD(ClientConfig, Message)
  WIRE(1, Json, std::string);
};

}  // namespace larkmoor
