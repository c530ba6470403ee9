#include <benchmark/benchmark.h>

#include "engine/render/Sprite.h"
#include "game/ui/ScrollRectTable.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

constexpr char Window[] = "Gallery";  // shows everything that windows are made of

void OpenWindow(benchmark::State& state, bool again) {
  Program program;
  UIManager& windows = UIManager::Instance();
  const auto close = [&] {
    windows.CloseWindow(Window, !again);
    program.Run(0.1f);
    if (!again) Assets::Unload();
    program.app.screen.Show();
  };
  // The pictures that all windows share are there since the title.
  std::vector<std::shared_ptr<const SpriteAtlas>> sheets;
  for (const char* name : {"ui", "icons", "people", "lobby"}) sheets.push_back(Assets::Get<SpriteAtlas>(name));
  windows.OpenWindow(Window);
  program.Run(0.3f);
  program.app.screen.Show();
  close();

  for (auto _ : state) {
    windows.OpenWindow(Window);
    program.app.world.RunFrame();
    state.PauseTiming();
    program.Run(0.3f);  // it comes in
    state.ResumeTiming();
    program.app.screen.Show();
    state.PauseTiming();
    close();
    state.ResumeTiming();
  }
}

// A frame of a list of 1,000 rows that moves on by a row each time.
void ScrollList(benchmark::State& state) {
  Program program;
  const auto table = UIManager::Instance().OpenWindow("Widgets")->Find<ScrollRectTable>("Root/Places");
  program.Run(0.3f);
  int row = 0;
  for (auto _ : state) {
    table->SetIndex(float(++row % 990));
    program.app.world.RunFrame();
    program.app.screen.Show();
  }
}

}  // namespace

BENCHMARK(ScrollList)->Name("list_scroll")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenWindow, first, false)->Name("window_first")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenWindow, again, true)->Name("window_again")->Unit(benchmark::kMillisecond);
