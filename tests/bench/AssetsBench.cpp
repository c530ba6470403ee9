#include <benchmark/benchmark.h>

#include "engine/assets/GameContent.h"
#include "game/sdk/assets/ResourcesManager.h"

using namespace larkmoor;

namespace {

// As many as a busy screen asks for, all loaded before.
void CachedAssets2000(benchmark::State& state) {
  OpenGameContent();
  World world;
  ResourcesManager& assets = ResourcesManager::Instance();
  for (auto _ : state) {
    for (int i = 0; i < 1000; ++i) {
      benchmark::DoNotOptimize(assets.GetSprite("Merge/Merge", "coin"));
      benchmark::DoNotOptimize(assets.LoadResource<Sprite>("Textures/icons/bell"));
    }
  }
}

}  // namespace

BENCHMARK(CachedAssets2000)->Unit(benchmark::kMillisecond);
