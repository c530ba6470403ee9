/*
 * Hashes bytes in one call to OpenSSL and returns the digest as hexadecimal text.
 */
#include "engine/net/Digest.h"

#include <openssl/evp.h>

namespace engine {
namespace {

std::string Run(const EVP_MD* kind, std::string_view bytes) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  // Set by the kind of digest: 16 bytes for MD5, so 32 digits.
  unsigned length = 0;
  EVP_Digest(bytes.data(), bytes.size(), digest, &length, kind, nullptr);
  return ToHex({reinterpret_cast<char*>(digest), length});
}

}  // namespace

std::string ToHex(std::string_view bytes) {
  std::string text;
  text.reserve(bytes.size() * 2);
  // Unsigned, or bytes from 0x80 up would give negative indexes. 0xAF becomes "a", then "f".
  for (unsigned char byte : bytes) {
    text += "0123456789abcdef"[byte >> 4];
    text += "0123456789abcdef"[byte & 15];
  }
  return text;
}

std::string Digest::Md5(std::string_view bytes) { return Run(EVP_md5(), bytes); }
std::string Digest::Sha1(std::string_view bytes) { return Run(EVP_sha1(), bytes); }
std::string Digest::Sha256(std::string_view bytes) { return Run(EVP_sha256(), bytes); }

}  // namespace engine
