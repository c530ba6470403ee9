#include "game/sdk/core/ConfigurationController.h"

#include <cstdlib>

#include "engine/core/Log.h"

namespace larkmoor {

ConfigurationController& ConfigurationController::Instance() {
  static ConfigurationController instance;
  return instance;
}

std::string ConfigurationController::Read(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

std::string ConfigurationController::ReadPage(const char* name) {
  std::string address = Read(name);
  if (address.empty() || address.starts_with("https://")) return address;
  engine::Log::Warning(std::string(name) + " is left out: it must begin with https://");
  return {};
}

}  // namespace larkmoor
