#pragma once
#include <cstdint>

namespace larkmoor {

// The server's clock, in milliseconds since 1970: what it last said, and the device's time since. Until it has said
// anything it is the device's clock.
class ServerTime {
 public:
  void Save(int64_t serverTime);  // what is no time, such as 0, is ignored
  int64_t Now() const;
  int64_t LastSync() const { return lastSyncServerTime_; }  // 0 before the first

  // The device's clock has gone back, or far ahead without a word from the server: Now stays at what that said last.
  bool Stopped() const;

 private:
  int64_t lastSyncServerTime_ = 0, lastSyncLocalTime_ = 0;
};

}  // namespace larkmoor
