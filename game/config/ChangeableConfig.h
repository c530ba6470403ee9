#pragma once
#include <string>
#include <string_view>

namespace larkmoor {

// The texts of the remote configuration.
class ChangeableConfig {
 public:
  static ChangeableConfig& Instance() {
    static ChangeableConfig instance;
    return instance;
  }
  // Empty if there is none: always so, since no such service is connected.
  std::string GetRemoteStringValue(std::string_view) const { return {}; }
};

}  // namespace larkmoor
