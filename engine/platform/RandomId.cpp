#include "engine/platform/RandomId.h"

#include <openssl/rand.h>

#include <stdexcept>

#include "engine/net/Digest.h"

namespace engine {

std::string RandomBytes(size_t count) {
  std::string bytes(count, '\0');
  // Nothing sound can be done without: guessable bytes would pass for secret ones.
  if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(count)) != 1)
    throw std::runtime_error("no random bytes");
  return bytes;
}

std::string RandomId() { return ToHex(RandomBytes(16)); }

}  // namespace engine
