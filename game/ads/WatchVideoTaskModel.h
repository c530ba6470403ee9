#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: the hotel's gifts for videos.
class WatchVideoTaskModel : public Manager<WatchVideoTaskModel> {
 public:
  bool IsInit() const { return false; }
  bool IsRVUnlocked() const { return false; }
  bool CanWatchAd() const { return false; }
  void TryResetTask() {}
};

}  // namespace larkmoor
