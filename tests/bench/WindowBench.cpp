#include <benchmark/benchmark.h>

#include "engine/render/Sprite.h"
#include "game/ui/UIManager.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

constexpr char Window[] = "Gallery";  // shows everything that windows are made of

void OpenAndDraw(Program& program, benchmark::State& state) {
  UIManager::Instance().OpenWindow(Window);
  program.app.world.RunFrame();
  state.PauseTiming();
  program.Run(0.3f);  // it comes in
  state.ResumeTiming();
  program.app.screen.Show();
  state.PauseTiming();
}

// The pictures that all windows share are there since the title.
void WindowFirst(benchmark::State& state) {
  Program program;
  const auto sheets = {Assets::Get<SpriteAtlas>("ui"), Assets::Get<SpriteAtlas>("icons"),
                       Assets::Get<SpriteAtlas>("people"), Assets::Get<SpriteAtlas>("lobby")};
  for (auto _ : state) {
    OpenAndDraw(program, state);
    UIManager::Instance().CloseWindow(Window);
    program.Run(0.1f);
    Assets::Unload();
    state.ResumeTiming();
  }
  benchmark::DoNotOptimize(sheets);
}

void WindowAgain(benchmark::State& state) {
  Program program;
  for (auto _ : state) {
    OpenAndDraw(program, state);
    UIManager::Instance().CloseWindow(Window, false);
    program.Run(0.1f);
    state.ResumeTiming();
  }
}

}  // namespace

BENCHMARK(WindowFirst)->Name("window_first")->Unit(benchmark::kMillisecond);
BENCHMARK(WindowAgain)->Name("window_again")->Unit(benchmark::kMillisecond);
