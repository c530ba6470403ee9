#pragma once
#include <optional>

#include "engine/core/Log.h"
#include "engine/types/Json.h"
#include "engine/types/Record.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct KVPair {
  RECORD(KVPair)
  FIELD(key, std::string);
  FIELD(value, std::string);
};

struct AdjustConfigInfo {
  RECORD(AdjustConfigInfo)
  FIELD(appToken, std::string);
  FIELD(trackerAddress, std::string);
  FIELD(events, std::vector<KVPair>);  // tokens by name
  FIELD(trackers, std::vector<KVPair>);

  // Empty if there is none.
  std::string GetValue(std::string_view key) const;
  std::string GetTrackerToken(std::string_view name) const;
};

// Which providers the game uses, and what each is told: content/tables/PluginsConfig.json. If that can't be read, none.
// `tools/encipher` writes it so that only who has the deployment's "plugins-key" can read it.
class PluginsInfoManager : public Manager<PluginsInfoManager> {
 public:
  void InitImmediately() override;
  void LoadPluginConfig(std::string_view text);

  bool UsePlugin(std::string_view pluginName) const { return map_.Has(pluginName); }

  template <class Info>
  std::optional<Info> GetPluginConfig(std::string_view pluginName) const {
    Info info;
    if (UsePlugin(pluginName) && FromJson(info, map_[pluginName].Text())) return info;
    Log::Error("Don't contain the plugin config : " + std::string(pluginName));
    return {};
  }

 private:
  Json map_;
};

}  // namespace larkmoor
