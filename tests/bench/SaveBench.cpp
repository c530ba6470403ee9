#include "engine/platform/Device.h"
#include "game/sdk/storage/SaveFile.h"
#include "game/sdk/storage/SaveTree.h"
#include "tests/bench/Bench.h"
#include "tests/game/sdk/FillSave.h"

using namespace larkmoor;

namespace {

// A megabyte of text, ten times what a busy player has.
const SaveTree& LargeSave() {
  static const auto tree = [] {
    auto filled = std::make_unique<SaveTree>();
    FillSave(*filled, 11);
    return filled;
  }();
  return *tree;
}

}  // namespace

// What a frame waits for; another thread does the rest.
BENCH(save_write, ms) {
  SaveFile file(Device::DataFolder() / "large-save");
  return bench::Median(100, [&] { file.Write(LargeSave(), {}); });
}

BENCH(save_read, ms) {
  SaveFile file(Device::DataFolder() / "large-save");
  file.Write(LargeSave(), {});
  file.Wait();
  return bench::Median(20, [&] {
    SaveTree tree;
    SaveVersions versions;
    file.Read(tree, versions);
  });
}
