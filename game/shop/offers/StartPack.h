#pragma once

namespace larkmoor {

// Not open yet: the pack for beginners.
struct StartPack {
  static bool GetOpenStatus() { return false; }
};

}  // namespace larkmoor
