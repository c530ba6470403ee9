#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "game/sdk/core/DeploymentSecret.h"

namespace larkmoor {

// Keeps stored values from being read or edited by hand: the save game, and the preferences that Utils::SaveToLocal
// writes. Any thread may use it.
class RijndaelManager {
 public:
  static RijndaelManager& Instance();

  std::string EncryptStringToBytes(std::string_view plainText);
  std::optional<std::string> DecryptStringFromBytes(std::string_view cipherText);  // none if it is damaged

 private:
  static constexpr size_t KeySize = 32, StartSize = 16;
  DeploymentSecret secret_{"save-key", KeySize + StartSize, DeploymentSecret::First::Kept};
};

}  // namespace larkmoor
