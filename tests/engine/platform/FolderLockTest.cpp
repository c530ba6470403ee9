/*
 * Checks that a folder has one owner at a time and that a latecomer can hand the owner a message.
 * Both tests use the same folder, so each lock must be gone before the next test begins.
 */
#include "engine/platform/FolderLock.h"

#include <doctest/doctest.h>

#include <future>

#include "engine/platform/Device.h"

using engine::FolderLock;

TEST_CASE("a folder belongs to one program until that ends") {
  const auto folder = engine::Device::DataFolder() / "locked";
  // The second run succeeds only if the destructor at the end of the first has released the
  // folder.
  for (int run = 0; run < 2; ++run) {
    FolderLock first(folder);
    CHECK_THROWS(FolderLock{folder});
  }
}

TEST_CASE("who comes second can leave a word for the program that is there") {
  const auto folder = engine::Device::DataFolder() / "locked";
  FolderLock first(folder);
  CHECK_FALSE(first.HearKnock());
  auto second = std::async(std::launch::async, [&] {
    try {
      FolderLock lock(folder);
    } catch (const FolderLock::Taken& taken) {
      return taken.Knock("larkmoor://open");
    }
    return false;
  });
  // The owner polls while the other thread knocks, and stops once that thread is done, so a failed
  // knock can't hang the test.
  std::optional<std::string> word;
  while (!word && second.wait_for(std::chrono::milliseconds(5)) != std::future_status::ready) word = first.HearKnock();
  CHECK(word == "larkmoor://open");
  CHECK(second.get());
}
