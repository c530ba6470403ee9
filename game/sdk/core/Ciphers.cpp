#include "game/sdk/core/Ciphers.h"

#include "engine/net/Base64.h"
#include "engine/net/Cipher.h"
#include "engine/platform/RandomId.h"
#include "game/sdk/core/DeploymentSecret.h"

namespace larkmoor {
using namespace engine;

namespace {

constexpr size_t Block = 16;

const std::string& AesKey() {
  static DeploymentSecret key("aes-key", 32);
  return key.Bytes();
}

DeploymentSecret PluginsKey() { return {"plugins-key", 16}; }

}  // namespace

// In this mode each enciphered block is the start vector of the next, so a reader needs only the first.
std::optional<std::string> AESUtils::AESEncrypt(std::string_view bytes) {
  const std::string start = RandomBytes(Block);
  const size_t padding = Block - bytes.size() % Block;
  return Cipher::EncryptAes256Cfb(std::string(start).append(bytes).append(padding, char(padding)), AesKey(), start);
}

std::optional<std::string> AESUtils::AESDecryptBytes(std::string_view encrypted) {
  if (encrypted.size() < Block) return {};
  return Cipher::DecryptAes256Cfb(encrypted.substr(Block), AesKey(), encrypted.substr(0, Block));
}

std::optional<std::string> AESUtils::AESDecrypt(std::string_view encrypted) {
  const auto padded = AESDecryptBytes(encrypted);
  const size_t padding = padded && !padded->empty() ? uint8_t(padded->back()) : 0;
  if (padding == 0 || padding > std::min(Block, padded->size())) return {};
  return padded->substr(0, padded->size() - padding);
}

std::optional<std::string> EncryptDecrypt::Encrypt(std::string_view input) {
  const auto bytes = input.empty() ? std::nullopt : EncryptBytes(input);
  return bytes ? std::optional(Base64::Encode(*bytes)) : std::nullopt;
}

std::optional<std::string> EncryptDecrypt::Decrypt(std::string_view input) {
  const auto bytes = input.empty() ? std::nullopt : Base64::Decode(input);
  return bytes ? DecryptBytes(*bytes) : std::nullopt;
}

std::optional<std::string> EncryptDecrypt::EncryptBytes(std::string_view input) {
  return Cipher::EncryptAes128Ecb(input, PluginsKey().Bytes());
}

std::optional<std::string> EncryptDecrypt::DecryptBytes(std::string_view input) {
  return Cipher::DecryptAes128Ecb(input, PluginsKey().BytesForReading());
}

}  // namespace larkmoor
