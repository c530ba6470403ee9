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

std::string SocialAccount::NameIn(std::string_view typed) {
  const size_t first = typed.find_first_not_of(' ');
  return first == typed.npos ? "" : std::string(typed.substr(first, typed.find_last_not_of(' ') - first + 1));
}

SocialAccount SocialAccount::With(std::string name, std::string_view password) {
  std::string proof = Digest::Sha256("Larkmoor Club\n" + name + "\n" + std::string(password));
  return {std::move(name), std::move(proof)};
}

std::string SocialAccount::Id() const {
  constexpr int HexDigits = 15;  // fits any 64-bit number, signed or not
  return std::to_string(std::stoull(Digest::Sha256(name).substr(0, HexDigits), nullptr, 16));
}

std::string SocialAccount::Token(std::string_view secret) const {
  const std::string text = proof.empty() ? name : name + "\n" + proof;
  return Digest::Sha256(std::string(text).append(secret)) + "." + text;
}

std::optional<SocialAccount> SocialAccount::FromToken(std::string_view token, std::string_view secret) {
  const size_t dot = token.find('.');
  if (dot == token.npos) return {};
  const std::string_view text = token.substr(dot + 1), name = text.substr(0, text.find('\n'));
  const SocialAccount account{std::string(name), std::string(text.substr(std::min(name.size() + 1, text.size())))};
  if (account.name.empty() || account.name.size() > LongestName || !SameProof(account.Token(secret), token)) return {};
  return account;
}

std::string WithoutDeviceId(std::string_view save) {
  constexpr std::string_view Key = "\"deviceId\":\"";  // ids hold nothing that JSON would escape
  std::string rest;
  rest.reserve(save.size());
  for (size_t key; (key = save.find(Key)) != save.npos;) {
    rest += save.substr(0, key + Key.size());
    save.remove_prefix(std::min(save.find('"', key + Key.size()), save.size()));
  }
  return rest += save;
}

}  // namespace larkmoor
