/*
 * Shares a white picture, reads the saved JPEG back and looks for dark pixels in three areas that
 * together cover all 800 by 450 of them.
 */
#include <doctest/doctest.h>

#include "engine/platform/AtomicFile.h"
#include "game/home/HomeHooks.h"
#include "game/ui/UIManager.h"
#include "tests/game/Program.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(Program, "a picture that leaves the game has the logo in its lower right corner, and only there") {
  Bitmap white(800, 450);
  std::ranges::fill(white.pixels, 255);
  HomeHooks::SharePicture(white, "", "");
  const auto file = AtomicFile::Read(Device::DataFolder() / "photos/shared_img1.jpg");
  const Bitmap shared = Bitmap::Decode(file.value_or(""));
  REQUIRE(shared.width == 800);
  const auto isPainted = [&](int left, int top, int width, int height) {
    int painted = 0;
    for (int y = top; y < top + height; ++y) {
      // JPEG may bring white back slightly below 255, so a pixel counts as painted only if its
      // first value is under 200.
      for (int x = left; x < left + width; ++x) painted += *shared.At(x, y) < 200;
    }
    return painted > 0;
  };
  CHECK(isPainted(600, 350, 200, 100));
  CHECK_FALSE(isPainted(0, 0, 800, 350));
  CHECK_FALSE(isPainted(0, 350, 600, 100));
}
