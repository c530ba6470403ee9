#pragma once
#include <cstdint>
#include <vector>

#include "engine/core/Callback.h"
#include "game/core/SubSystem.h"

namespace larkmoor {

// Knows why the game has sent the player away, and has things done when they are back.
class GamePauseManager : public GlobalSystem<GamePauseManager> {
 public:
  enum class PauseReasonMask : uint8_t { BindFacebook = 1, LikeUs = 2, RateUs = 4, Pay = 8, Share = 16 };

  void RegisterPauseReason(PauseReasonMask reason) { reasons_ |= uint8_t(reason); }
  void AddCallback(engine::Callback<> onReturn) { waiting_.push_back(std::move(onReturn)); }  // once

  void OnApplicationPause(bool paused) override;

 private:
  uint8_t reasons_ = 0;
  int64_t leftAt_ = 0;  // seconds
  std::vector<engine::Callback<>> waiting_;
};

}  // namespace larkmoor
