/*
 * Draws a template into an image file after a callback has sized and coloured it, then decodes the
 * file and samples its centre pixel.
 */
#include "game/ui/UISnapShotModel.h"

#include <doctest/doctest.h>

#include <fstream>
#include <sstream>

#include "engine/render/Bitmap.h"
#include "engine/ui/Image.h"
#include "tests/game/Program.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(Program, "a template is drawn into a file as it was prepared") {
  const auto file = Device::DataFolder() / "card.png";
  const auto paintRed = [](SceneObject& card) {
    card.SetSize({400, 300});
    card.Get<Image>()->color = {1, 0, 0};
  };
  REQUIRE(UISnapShotModel::SnapShot("pieces/Card", file, paintRed));
  Bitmap picture = Bitmap::Decode((std::stringstream() << std::ifstream(file).rdbuf()).str());
  const uint8_t* middle = picture.At(picture.width / 2, picture.height / 2);
  // Red passes from 201 up, so a slightly darkened red still counts, while green has to be exactly
  // 0.
  CHECK(middle[0] > 200);
  CHECK(middle[1] == 0);
}
