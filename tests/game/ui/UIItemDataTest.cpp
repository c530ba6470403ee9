/*
 * Tests how a price is written into a cell's label, and that its colour depends on what the player
 * owns.
 */
#include "game/ui/UIItemData.h"

#include <doctest/doctest.h>

#include "engine/ui/Text.h"
#include "game/core/EColor.h"
#include "game/wallet/HotelItemModel.h"
#include "tests/game/wallet/SamplePlayer.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(SamplePlayer, "a price is red until the player can pay it") {
  const auto cell = SceneObject::Create("cell");
  const auto label = SceneObject::Create("Count", cell.Get())->Add<Text>();
  // Kept to compare with later, as the label must get this very colour back once the price can be
  // paid.
  const Color own = label->color = Color::Hex(0x123456FF);
  UIItemData price(*cell, "no icon", "", "Count");

  price.SetData(Shoes, 1200, {.format = UIItemData::ValueTextFormat::MultiNumber, .redIfLack = true});
  CHECK(label->GetText() == "x 1,200");
  CHECK(label->color == EColor::NOT_HAS_COINS);
  // Owning exactly the price is enough.
  HotelItemModel::Instance().SetItemNumber(Shoes, 1200);
  price.SetData(Shoes, 1200, {.redIfLack = true});
  CHECK(label->GetText() == "1,200");
  CHECK(label->color == own);
}
