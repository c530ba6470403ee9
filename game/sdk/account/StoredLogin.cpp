#include "game/sdk/account/StoredLogin.h"

#include "engine/net/Base64.h"
#include "engine/platform/Preferences.h"
#include "game/core/TextParse.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/RijndaelManager.h"

namespace larkmoor {
namespace {

using namespace engine;

// Older games have left them in the clear.
std::string ReadSecret(const char* key) {
  const std::string stored = Preferences::Shared().GetText(key);
  const auto bytes = stored.empty() ? std::nullopt : Base64::Decode(stored);
  return bytes ? RijndaelManager::Instance().DecryptStringFromBytes(*bytes).value_or(stored) : stored;
}

void WriteSecret(const char* key, const std::string& value) {
  if (value.empty()) return Preferences::Shared().Delete(key);
  Utils::SaveToLocal(key, value);
}

}  // namespace

StoredLogin StoredLogin::Read() {
  const Preferences& kept = Preferences::Shared();
  return {ReadSecret("token"), ReadSecret("refreshToken"),
          CommonUtils::Parse<uint64_t>(kept.GetText("tokenExpire"), Never), kept.GetText("tokenServer"),
          uint64_t(kept.GetInt64("tokenPlayer"))};
}

void StoredLogin::Write() const {
  Preferences& kept = Preferences::Shared();
  WriteSecret("token", token);
  WriteSecret("refreshToken", refreshToken);
  if (token.empty()) {
    kept.Delete("tokenExpire");
  } else {
    kept.SetText("tokenExpire", std::to_string(tokenExpire));
  }
  kept.SetText("tokenServer", server);
  kept.SetInt("tokenPlayer", int64_t(playerId));
  kept.Flush();
}

}  // namespace larkmoor
