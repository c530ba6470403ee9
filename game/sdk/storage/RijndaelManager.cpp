#include "game/sdk/storage/RijndaelManager.h"

#include "engine/net/Cipher.h"

namespace larkmoor {
using engine::Cipher;

RijndaelManager& RijndaelManager::Instance() {
  static RijndaelManager instance;
  return instance;
}

std::string RijndaelManager::EncryptStringToBytes(std::string_view plainText) {
  const std::string_view secret = secret_.Bytes();
  return Cipher::EncryptAes256Cbc(plainText, secret.substr(0, KeySize), secret.substr(KeySize)).value();
}

std::optional<std::string> RijndaelManager::DecryptStringFromBytes(std::string_view cipherText) {
  const std::string_view secret = secret_.BytesForReading();
  return Cipher::DecryptAes256Cbc(cipherText, secret.substr(0, KeySize), secret.substr(KeySize));
}

}  // namespace larkmoor
