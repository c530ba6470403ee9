#include "engine/assets/GameContent.h"
#include "game/config/Configs.h"
#include "tests/bench/Bench.h"

// Once, as at the start of the game: all tables, and the English texts.
BENCH(tables_load, ms) {
  engine::OpenGameContent();
  return bench::Median(1, larkmoor::InitConfigs);
}
