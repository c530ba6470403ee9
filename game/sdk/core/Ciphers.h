#pragma once
#include <optional>
#include <string>
#include <string_view>

// Their keys are the deployment's: see DeploymentSecret. What can't be done gives none.
namespace larkmoor {

// Under "aes-key". What comes out carries its own start vector, so it differs each time.
namespace AESUtils {

std::optional<std::string> AESEncrypt(std::string_view bytes);
std::optional<std::string> AESDecryptBytes(std::string_view encrypted);  // still padded
std::optional<std::string> AESDecrypt(std::string_view encrypted);

}  // namespace AESUtils

// Under "plugins-key", for the providers' settings. Texts go to Base64; an empty one gives none.
namespace EncryptDecrypt {

std::optional<std::string> Encrypt(std::string_view input);
std::optional<std::string> Decrypt(std::string_view input);
std::optional<std::string> EncryptBytes(std::string_view input);
std::optional<std::string> DecryptBytes(std::string_view input);

}  // namespace EncryptDecrypt
}  // namespace larkmoor
