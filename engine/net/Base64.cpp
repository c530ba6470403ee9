#include "engine/net/Base64.h"

#include <openssl/evp.h>

namespace engine {

std::string Base64::Encode(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                              reinterpret_cast<const unsigned char*>(bytes.data()), int(bytes.size())));
  return text;
}

std::optional<std::string> Base64::Decode(std::string_view text) {
  std::string clean;
  clean.reserve(text.size());
  for (char c : text) {
    if (c != ' ' && c != '\t' && c != '\r' && c != '\n') clean += c;
  }
  // The library takes padding anywhere as zeros.
  const size_t padding = clean.size() - std::min(clean.size(), clean.find_last_not_of('=') + 1);
  if (clean.size() % 4 != 0 || padding > 2 || clean.find('=') < clean.size() - padding) return {};
  std::string bytes(clean.size() / 4 * 3, '\0');
  const int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                     reinterpret_cast<const unsigned char*>(clean.data()), int(clean.size()));
  if (length < 0) return {};
  bytes.resize(length - padding);
  return bytes;
}

}  // namespace engine
