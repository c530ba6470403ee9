#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Keys and start vectors are raw bytes. None comes back for a key of the wrong length or a text that doesn't decipher.
// AES pads as PKCS7 says.
class Cipher {
 public:
  static std::optional<std::string> EncryptAes256Cbc(std::string_view text, std::string_view key,
                                                     std::string_view start);
  static std::optional<std::string> DecryptAes256Cbc(std::string_view text, std::string_view key,
                                                     std::string_view start);
  static std::optional<std::string> EncryptAes128Ecb(std::string_view text, std::string_view key);
  static std::optional<std::string> DecryptAes128Ecb(std::string_view text, std::string_view key);
  // These don't pad.
  static std::optional<std::string> EncryptAes256Cfb(std::string_view text, std::string_view key,
                                                     std::string_view start);
  static std::optional<std::string> DecryptAes256Cfb(std::string_view text, std::string_view key,
                                                     std::string_view start);

  static bool IsSignedEd25519(std::string_view text, std::string_view signature, std::string_view publicKey);

  // Both ways. Every message starts the key's stream anew.
  static std::optional<std::string> Rc4(std::string_view text, std::string_view key);
};

}  // namespace engine
