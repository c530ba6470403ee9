#pragma once
#include <filesystem>
#include <mutex>
#include <string>
#include <string_view>

namespace larkmoor {

// Random bytes that a deployment sets for all its players: in the environment, as hexadecimal digits. "save-key" is
// LARKMOOR_SAVE_KEY there. Where none is set, the first start makes some and keeps them in the data folder, for the
// player's eyes only. Any thread may read them.
class DeploymentSecret {
 public:
  DeploymentSecret(std::string_view name, size_t size);
  const std::string& Bytes();

 private:
  std::mutex guard_;
  std::filesystem::path file_;
  std::string bytes_;
  bool kept_ = true;
};

}  // namespace larkmoor
