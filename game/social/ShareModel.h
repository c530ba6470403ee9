#pragma once
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: links that friends can open. There is nobody to hand them to.
class ShareModel : public Manager<ShareModel> {
 public:
  // A room's photo, which lies on the game's server under that address.
  void ShareRoom(const std::string& /*title*/, const std::string& /*text*/, const std::string& /*imageUrl*/) {}
  // The player's own link for new players: as a card for the Club's messenger, or to be sent by any other way.
  void MessagerInvite() {}
  void SystemInvite() {}
};

}  // namespace larkmoor
