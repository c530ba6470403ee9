#include <GLES3/gl3.h>

#include <algorithm>
#include <chrono>

#include "engine/animation/Animator.h"
#include "engine/render/Sprite.h"
#include "game/ui/ScrollRectTable.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "tests/bench/Bench.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

constexpr char Window[] = "Gallery";  // shows everything that windows are made of

double Milliseconds(const std::function<void()>& run) {
  const auto start = std::chrono::steady_clock::now();
  run();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

struct Opening {
  double made, drawn;
};

// Until all of the window is there: made, laid out and listed for drawing; then its first picture. Half of all openings
// are faster.
Opening OpenWindow(bool again) {
  Program program;
  UIManager& windows = UIManager::Instance();
  // The pictures that all windows share are there since the title.
  std::vector<std::shared_ptr<const SpriteAtlas>> sheets;
  for (const char* name : {"ui", "icons", "people", "lobby"}) sheets.push_back(Assets::Get<SpriteAtlas>(name));
  const auto draw = [&] {
    program.app.screen.Show();
    glFinish();
  };
  constexpr int runs = 61;
  std::vector<double> made, drawn;
  for (int i = 0; i < runs; ++i) {
    made.push_back(Milliseconds([&] {
      windows.OpenWindow(Window)->Get<Animator>()->Advance(1);
      program.app.world.RunFrame();
    }));
    drawn.push_back(Milliseconds(draw));
    windows.CloseWindow(Window, !again);
    program.Run(0.1f);
    if (!again) Assets::Unload();
    draw();
  }
  std::sort(made.begin(), made.end());
  std::sort(drawn.begin(), drawn.end());
  return {made[runs / 2], drawn[runs / 2]};
}

}  // namespace

BENCH(window_first, ms) { return OpenWindow(false).made; }
BENCH(window_again, ms) { return OpenWindow(true).made; }
BENCH(window_draw, ms) { return OpenWindow(false).drawn; }

// A frame of a list of 1,000 rows that moves on by a row each time.
BENCH(list_scroll, ms) {
  Program program;
  const auto table = UIManager::Instance().OpenWindow("Widgets")->Find<ScrollRectTable>("Root/Places");
  program.Run(0.3f);
  int row = 0;
  return bench::Median(300, [&] {
    table->SetIndex(float(++row));
    program.app.world.RunFrame();
    program.app.screen.Show();
    glFinish();
  });
}
