#pragma once
#include <cstdlib>
#include <string>

namespace larkmoor {

// What a deployment sets for all its players, in the environment.
struct ConfigurationController {
  static ConfigurationController& Instance() {
    static ConfigurationController instance;
    return instance;
  }

  // LARKMOOR_RESOURCE_SERVER: where newer content comes from, such as "https://example.org/". Without one, the game
  // keeps what it was shipped with.
  std::string ResServerURL = Read("LARKMOOR_RESOURCE_SERVER");

  // LARKMOOR_PRIVACY_POLICY: the page that players are asked to agree to.
  std::string PrivacyPolicyURL = Read("LARKMOOR_PRIVACY_POLICY");

 private:
  static std::string Read(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
  }
};

}  // namespace larkmoor
