/*
 * Turns bytes into Base64 text and back with OpenSSL's block functions. Decode tries the text as
 * it is and makes a copy without white space only if that fails.
 */
#include "engine/net/Base64.h"

#include <openssl/evp.h>

namespace engine {
namespace {

std::optional<std::string> DecodeDense(std::string_view text) {
  // The library takes padding anywhere as zeros.
  const size_t padding = text.size() - std::min(text.size(), text.find_last_not_of('=') + 1);
  // Padding may only be the last one or two characters.
  if (text.size() % 4 != 0 || padding > 2 || text.find('=') < text.size() - padding) return {};
  std::string bytes(text.size() / 4 * 3, '\0');
  const int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                     reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
  if (length < 0) return {};
  // Padding counts as decoded zeros: "QQ==" gives 3 bytes, of which 1 is kept.
  bytes.resize(length - padding);
  return bytes;
}

}  // namespace

std::string Base64::Encode(std::string_view bytes) {
  // The extra byte is for the NUL that OpenSSL writes; 4 bytes need 9 here, and resize keeps 8.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                              reinterpret_cast<const unsigned char*>(bytes.data()), int(bytes.size())));
  return text;
}

std::optional<std::string> Base64::Decode(std::string_view text) {
  if (auto bytes = DecodeDense(text)) return bytes;
  std::string dense;
  std::copy_if(text.begin(), text.end(), std::back_inserter(dense),
               [](char c) { return c != ' ' && c != '\t' && c != '\r' && c != '\n'; });
  return dense.size() < text.size() ? DecodeDense(dense) : std::nullopt;
}

}  // namespace engine
