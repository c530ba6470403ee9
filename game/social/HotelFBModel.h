#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: friends, their gifts, and the game's own page.
class HotelFBModel : public Manager<HotelFBModel> {
 public:
  bool IsFirstBindPop = false;
  bool ShouldPopUpFBLikeUs() const { return false; }
  bool TryShowFBShare() { return false; }
  bool HasGifts() const { return false; }
  void CheckIsNoReadHaveFriendGifts() {}
};

}  // namespace larkmoor
