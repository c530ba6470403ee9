#include "game/app/GameData.h"

#include <string_view>

#include "engine/core/Log.h"
#include "game/config/Configs.h"
#include "game/flow/SceneFsm.h"
#include "game/sdk/analytics/BIDataCollectManager.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {
namespace {

// In this order: later ones may use what earlier ones have prepared. One that fails stops no other.
constexpr struct {
  std::string_view name;
  void (*run)();
} Steps[] = {
    {"pictures", [] { UIRoot::Instance().KeepPictures(); }},  // first: they are read while the others run
    {"tables", InitConfigs},
    {"play time", [] { BIDataCollectManager::Instance().SaveTotalLife(); }},
};

}  // namespace

void InitGameData() {
  if (std::exchange(SceneFsm::Instance().ClientInited, true)) return;
  for (const auto& [name, run] : Steps) Guarded(name, run);
}

}  // namespace larkmoor
