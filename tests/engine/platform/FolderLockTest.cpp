#include "engine/platform/FolderLock.h"

#include <doctest/doctest.h>

#include "engine/platform/Device.h"

using engine::FolderLock;

TEST_CASE("a folder belongs to one program until that ends") {
  const auto folder = engine::Device::DataFolder() / "locked";
  for (int run = 0; run < 2; ++run) {
    FolderLock first(folder);
    CHECK_THROWS(FolderLock{folder});
  }
}
