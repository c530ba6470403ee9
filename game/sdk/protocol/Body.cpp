#include "game/sdk/protocol/Body.h"

#include "engine/net/Cipher.h"
#include "engine/net/Gzip.h"

namespace larkmoor {
using namespace engine;

namespace {

constexpr size_t LongestUnpacked = 1024;
constexpr size_t AlwaysUnpacked = 64 << 10, MostTimesPacked = 300;  // the longest saves come to 60
constexpr size_t LongestKey = 256;                                  // the cipher reads no further

std::string Crypt(std::string_view bytes, std::string_view secret) {
  return Cipher::Rc4(bytes, secret.substr(0, LongestKey)).value();
}

}  // namespace

Body Body::Seal(std::string bytes, std::string_view secret, bool mayPack) {
  const bool pack = mayPack && bytes.size() > LongestUnpacked;
  if (pack) bytes = Gzip::Pack(bytes);
  return {Crypt(bytes, secret), pack};
}

std::optional<std::string> Body::Open(std::string_view secret) const {
  std::string plain = Crypt(bytes, secret);
  if (packed && !plain.empty())
    return Gzip::Unpack(plain, std::min(MostBytes, AlwaysUnpacked + MostTimesPacked * plain.size()));
  return plain;
}

}  // namespace larkmoor
