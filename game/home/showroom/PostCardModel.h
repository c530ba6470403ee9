#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: postcards of finished rooms.
class PostCardModel : public Manager<PostCardModel> {
 public:
  bool IsUnlock() const { return false; }
  bool PostCardUnlockCheck() { return false; }
};

}  // namespace larkmoor
