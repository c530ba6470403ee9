/*
 * Hands the server's time to the game clock and remembers both clocks at that moment, so that Now
 * can hold still when the device's clock becomes doubtful.
 */
#include "game/sdk/network/ServerTime.h"

#include "engine/core/World.h"

namespace larkmoor {
using namespace engine;

namespace {

constexpr int64_t LongestSilence = 2 * 60 * 60 * 1000;
constexpr int64_t Year10000 = 253'402'300'800'000;

}  // namespace

void ServerTime::Save(int64_t serverTime) {
  if (serverTime <= 0 || serverTime >= Year10000) return;
  GameClock().SetServerTime(serverTime);
  lastSyncServerTime_ = GameClock().ServerTime();
  lastSyncLocalTime_ = GameClock().DeviceTime();
}

bool ServerTime::Stopped() const {
  const int64_t since = GameClock().DeviceTime() - lastSyncLocalTime_;
  // After a sync at device time 1'000'000 this is true below that and above 8'200'000, until the
  // next Save.
  return lastSyncServerTime_ && (since < 0 || since > LongestSilence);
}

int64_t ServerTime::Now() const { return Stopped() ? lastSyncServerTime_ : GameClock().ServerTime(); }

}  // namespace larkmoor
