#pragma once
#include "engine/types/Record.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Reports when the player comes and goes. A session is reported once it is known to be over, mostly at the next start.
class PlaySessions : public Manager<PlaySessions> {
 public:
  static constexpr float SESSION_CHECK_INTERVAL = 30;  // seconds
  static constexpr uint64_t SESSION_INTERVAL = 30 * 60'000, MAX_SESSION_LENGTH = 6 * 60 * 60'000;
  static constexpr char SESSION_STATE_KEY[] = "session_state";

  void InitImmediately() override;
  void OnUpdate() override;
  void OnFocus(bool focused) override;
  void OnPause(bool paused) override;

 private:
  struct SessionState {  // in milliseconds, by the device's clock
    RECORD(SessionState)
    FIELD(sessionStartTime, uint64_t) = 0;
    FIELD(lastTickTime, uint64_t) = 0;
  };
  void Tick();

  SessionState state_;
  float timer_ = 0;
};

}  // namespace larkmoor
