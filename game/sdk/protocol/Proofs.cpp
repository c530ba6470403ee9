#include "game/sdk/protocol/Proofs.h"

#include <openssl/crypto.h>

#include <cstdlib>

#include "engine/core/Log.h"
#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/RandomId.h"

namespace larkmoor {
using namespace engine;

std::string ReadApiSecret(const std::filesystem::path& folder) {
  if (const char* set = std::getenv("LARKMOOR_API_SECRET"); set && *set) return set;
  const auto file = folder / "api-secret";
  std::string secret = AtomicFile::Read(file).value_or("");
  secret.erase(secret.find_last_not_of("\r\n") + 1);  // an editor's
  if (!secret.empty()) return secret;
  secret = RandomId();
  if (AtomicFile::Write(file, secret)) Log::Warning("the server's secret can't be kept in " + file.string());
  return secret;
}

std::string DeviceChecksum(std::string_view deviceId, std::string_view secret) {
  return Digest::Sha1(std::string(deviceId).append(secret));
}

bool SameProof(std::string_view a, std::string_view b) {
  return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

std::string SocialAccount::Id() const {
  constexpr int HexDigits = 15;  // fits any 64-bit number, signed or not
  return std::to_string(std::stoull(Digest::Sha256(name).substr(0, HexDigits), nullptr, 16));
}

std::string SocialAccount::Token(std::string_view secret) const {
  return Digest::Sha256(std::string(name).append(secret)) + "." + name;
}

std::optional<SocialAccount> SocialAccount::FromToken(std::string_view token, std::string_view secret) {
  const size_t dot = token.find('.');
  if (dot == token.npos) return {};
  const SocialAccount account{std::string(token.substr(dot + 1))};
  if (account.name.empty() || !SameProof(account.Token(secret), token)) return {};
  return account;
}

}  // namespace larkmoor
