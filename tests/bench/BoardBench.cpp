#include <GLES3/gl3.h>

#include "engine/assets/Template.h"
#include "engine/render/RenderDevice.h"
#include "engine/render/Renderer.h"
#include "tests/bench/Bench.h"
#include "tests/bench/BusyBoard.h"

using namespace engine;

namespace {

double Drawn(BusyBoard& board) {
  Renderer renderer(RenderDevice::Headless());
  board.screen.SetRenderer(&renderer);
  const auto frame = [&] {
    board.RunFrame();
    glFinish();
  };
  for (int i = 0; i < 60; ++i) frame();  // until the driver has all programs and pictures
  const double time = bench::Median(300, frame);
  board.screen.SetRenderer(nullptr);
  return time;
}

Routine Wait() {
  for (;;) co_await NextFrame{};
}

}  // namespace

// A whole frame except for drawing.
BENCH(board_logic, ms) {
  BusyBoard board;
  board.screen.SetRenderer(nullptr, false);
  return bench::Median(5000, [&] { board.RunFrame(); });
}

BENCH(board_draw, ms) {
  BusyBoard board;
  return Drawn(board);
}

BENCH(board_still, ms) {
  BusyBoard board;
  board.Rest();
  return Drawn(board);
}

BENCH(routines_1000, ms) {
  World world;
  world.clock.Simulate(0);
  for (int i = 0; i < 1000; ++i) world.Start(Wait());
  return bench::Median(1000, [&] { world.RunFrame(); });
}

// A window of 100 nodes: made, shown and destroyed.
BENCH(template_build, ms) {
  BusyBoard board;  // brings the templates
  board.Rest();
  std::string text = "Window | CanvasGroup\n  Cell = bench/Cell\n  Other = bench/Cell\n  Third = bench/Cell\n";
  for (int i = 0; i < 6; ++i) text += "  Line" + std::to_string(i) + " at=0,20 size=200,30 | Text text=Hello size=20\n";
  std::string problem;
  const Template window("Window", *TemplateText::Parse(text, problem));
  const auto root = board.screen.CreateRoot("Root");
  return bench::Median(300, [&] { window.Build(root.Get())->DestroyNow(); });
}
