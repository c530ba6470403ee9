#include "server/Password.h"

#include <openssl/evp.h>

#include <stdexcept>

#include "engine/net/Digest.h"
#include "engine/platform/RandomId.h"
#include "game/sdk/protocol/Proofs.h"

namespace larkmoor::server {
namespace {

constexpr uint64_t Cost = 1 << 14, BlockSize = 8, Lanes = 1, MostMemory = 32 << 20;  // 16 MB and some 50 ms

std::string Scrypt(std::string_view password, std::string_view salt) {
  std::string key(32, 0);
  if (EVP_PBE_scrypt(password.data(), password.size(), reinterpret_cast<const uint8_t*>(salt.data()), salt.size(), Cost,
                     BlockSize, Lanes, MostMemory, reinterpret_cast<uint8_t*>(key.data()), key.size()) != 1)
    throw std::runtime_error("scrypt fails");
  return engine::ToHex(key);
}

}  // namespace

std::string Password::Hidden(std::string_view password) {
  const std::string salt = engine::RandomId();
  return salt + ":" + Scrypt(password, salt);
}

bool Password::Fits(std::string_view password, std::string_view hidden) {
  const size_t colon = std::min(hidden.find(':'), hidden.size() - 1);
  return SameProof(Scrypt(password, hidden.substr(0, colon)), hidden.substr(colon + 1));
}

}  // namespace larkmoor::server
