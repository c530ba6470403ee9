#include <GLES3/gl3.h>

#include "game/ui/UIRoot.h"
#include "tests/bench/Bench.h"
#include "tests/game/merge/ShownBoard.h"

using namespace larkmoor;

namespace {

// A frame of the full board, over which an item is carried round and round.
double Dragging(bool drawn) {
  ShownBoard game;
  if (!drawn) game.app.screen.SetRenderer(nullptr, false);  // it is still listed for drawing
  game.Open();
  game.Run(2);
  const Vec2 middle = game.Point(35);
  game.mouse.Press(middle);
  game.Run(0.1f);
  float turn = 0;
  const auto frame = [&] {
    turn += 0.05f;
    game.mouse.Move(middle + Vec2{300 * std::cos(turn), 160 * std::sin(turn)});
    game.app.world.RunFrame();
    game.app.screen.Show();
    if (drawn) glFinish();
  };
  for (int i = 0; i < 60; ++i) frame();  // until the driver has all programs and pictures
  if (game.Board().activeIndex == NoCell) throw std::runtime_error("nothing is being dragged");
  return bench::Median(drawn ? 300 : 3000, frame);
}

}  // namespace

BENCH(merge_logic, ms) { return Dragging(false); }
BENCH(merge_draw, ms) { return Dragging(true); }

// The first opening, with reading its templates and pictures, until all of it is listed for drawing.
BENCH(merge_open, ms) {
  ShownBoard game;
  UIRoot::Instance().KeepPictures();  // as the loading screen does
  game.app.screen.SetRenderer(nullptr, false);
  game.Run(0.1f);
  return bench::Median(1, [&] {
    game.Open();
    game.app.world.RunFrame();
    game.app.screen.Show();
  });
}
