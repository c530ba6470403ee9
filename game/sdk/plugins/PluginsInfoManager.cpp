#include "game/sdk/plugins/PluginsInfoManager.h"

#include "game/sdk/assets/ResourcesManager.h"
#include "game/sdk/assets/TextAsset.h"
#include "game/sdk/core/Ciphers.h"

namespace larkmoor {
namespace {

std::string ValueOf(const std::vector<KVPair>& pairs, std::string_view key) {
  const auto found = std::ranges::find(pairs, key, &KVPair::key);
  return found == pairs.end() ? "" : found->value;
}

}  // namespace

std::string AdjustConfigInfo::GetValue(std::string_view key) const { return ValueOf(events, key); }
std::string AdjustConfigInfo::GetTrackerToken(std::string_view name) const { return ValueOf(trackers, name); }

void PluginsInfoManager::InitImmediately() {
  const auto file = ResourcesManager::Instance().LoadResource<TextAsset>("Configs/PluginsConfig");
  LoadPluginConfig(file ? file->text : "");
}

void PluginsInfoManager::LoadPluginConfig(std::string_view text) {
  const Json all = Json::Parse(text.starts_with('{') ? std::string(text) : EncryptDecrypt::Decrypt(text).value_or(""));
  if (!all.IsObject()) Log::Warning("Load Plugin Config Failed!!");
  map_ = all["m_Map"];
}

}  // namespace larkmoor
