#include "engine/assets/GameContent.h"
#include "game/sdk/assets/ResourcesManager.h"
#include "tests/bench/Bench.h"

using namespace larkmoor;

// As many as a busy screen asks for, all loaded before.
BENCH(cached_assets_2000, ms) {
  OpenGameContent();
  World world;
  ResourcesManager& assets = ResourcesManager::Instance();
  return bench::Median(100, [&] {
    for (int i = 0; i < 1000; ++i) {
      assets.GetSprite("Merge/Merge", "coin");
      assets.LoadResource<Sprite>("Textures/icons/bell");
    }
  });
}
