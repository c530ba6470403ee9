#pragma once
#include <cstdint>
#include <limits>
#include <string>

namespace larkmoor {

// The tokens of the last login, kept enciphered in the preferences.
struct StoredLogin {
  static constexpr uint64_t Never = std::numeric_limits<uint64_t>::max();

  std::string token, refreshToken;
  uint64_t tokenExpire = Never;  // milliseconds since 1970
  std::string server;            // who gave them, and to whom; empty and 0 if an older game has stored them
  uint64_t playerId = 0;

  static StoredLogin Read();
  void Write() const;
};

}  // namespace larkmoor
