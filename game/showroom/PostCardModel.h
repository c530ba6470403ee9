#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: postcards of finished rooms.
class PostCardModel : public Manager<PostCardModel> {
 public:
  void Init() {}  // asks the server for the dates of their events
  bool IsUnlock() const { return false; }
  bool PostCardUnlockCheck() { return false; }
};

}  // namespace larkmoor
