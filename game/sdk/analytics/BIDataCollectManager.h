#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Counts how long the player has played, and reports arrivals in the lobby. The time goes into the save only now and
// then, or the save would never come to rest.
class BIDataCollectManager : public Manager<BIDataCollectManager> {
 public:
  int GetTotalLife() const;  // seconds
  void SaveTotalLife();
  void EnterDecoLobby();  // reports the first arrival ever, and the first of each day

  void OnUpdate() override;
  void OnPause(bool) override { SaveTotalLife(); }
  void OnQuit() override { SaveTotalLife(); }

 private:
  double countedAt_ = 0;
  int unsaved_ = 0;
};

}  // namespace larkmoor
