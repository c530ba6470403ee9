/*
 * Times three jobs of the interface apart from each other: a frame of a busy board whose window
 * has moved, a search for what lies under a point, and a full layout of nested rows.
 */
#include "engine/ui/LineLayout.h"
#include "engine/ui/Text.h"
#include "tests/bench/Bench.h"
#include "tests/bench/BusyBoard.h"

using namespace engine;

// What is listed for drawing while all of it moves.
BENCH(board_list, ms) {
  BusyBoard board;
  board.Rest();
  const auto window = board.Window();
  return bench::Median(1000, [&] {
    // Switches between 0 and 0.1, so that every run brings a real change of position without the
    // window wandering off.
    window->SetPosition({window->Position().x == 0 ? 0.1f : 0, 0});
    board.RunFrame();
  });
}

BENCH(board_touch, ms) {
  BusyBoard board;
  return bench::Median(1000, [&] { board.screen.HitsAt({750, 300}); });
}

BENCH(layout_100_rows, ms) {
  World world;
  Screen screen(world);
  Text::SetDefaultFont(Font::Load("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"));
  auto list = screen.CreateRoot("list")->Add<VerticalLayout>();
  list->SetControl(true, true);
  for (int i = 0; i < 100; ++i) {
    auto row = SceneObject::Create("row", &list->Object());
    row->Add<HorizontalLayout>()->SetControl(true, true);
    for (int n = 0; n < 4; ++n) SceneObject::Create("word", row)->Add<Text>()->SetText("words");
  }
  return bench::Median(300, [&] { Layout::Rebuild(&list->Object()); });
}
