#pragma once
#include "game/core/Manager.h"
#include "game/sdk/analytics/LevelInfo.h"

namespace larkmoor {

// Keeps the record of the level that is being played.
class GameBIManager : public Manager<GameBIManager> {
 public:
  void EnterLevel(int levelId, bool isRetry);  // begins a new record, and counts the entry

  BiEventBellcrest::LevelInfo LevelInfo;
};

}  // namespace larkmoor
