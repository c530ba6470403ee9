#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <random>

#include "engine/assets/GameContent.h"
#include "engine/render/RenderDevice.h"
#include "engine/render/Renderer.h"

using namespace engine;

namespace {

// A crowded board: 500 sprites and 100 labels over a full-screen background. One of every `some` moves, or none.
void BusyBoard(benchmark::State& state, int some, bool turning) {
  OpenGameContent();
  const auto icons = Assets::Get<SpriteAtlas>("icons");
  const auto backdrop = Assets::Get<SpriteAtlas>("backdrop");
  if (!icons || !backdrop) return state.SkipWithError("the pictures are not built");
  Renderer renderer(RenderDevice::Headless());

  TextStyle style;
  style.font = Assets::Get<Font>("Fredoka");
  style.outline = 2;
  std::vector<SpritePtr> sprites;
  for (const auto& [name, sprite] : icons->Sprites()) sprites.push_back(sprite);
  std::vector<TextLayout> labels;
  for (int i = 0; i < 100; ++i) labels.emplace_back("x " + std::to_string(100 + i * 37), style, Vec2{});

  DrawList list;
  int frame = 0;
  const auto show = [&] {
    list.Clear();
    list.Add(Shape::Plain(*backdrop->Sprites().begin()->second, CanvasArea, {}));
    std::mt19937 dice(7);
    for (int i = 0; i < 600; ++i) {
      const bool moves = some && i % some == 0;
      const Vec2 place{float(dice() % 1260) + float(moves ? frame % 60 : 0), float(dice() % 680)};
      if (i >= 500) {
        list.Add(labels[i - 500], Affine::Of(place, 0, {1, 1}));
        continue;
      }
      const Sprite& sprite = *sprites[dice() % sprites.size()];
      const Vec2 size = sprite.size * (60 / std::max(sprite.size.x, sprite.size.y));
      list.Add(Shape::Plain(sprite, {0, 0, size.x, size.y}, Affine::Of(place, turning ? float(frame + i) : 0, {1, 1})));
    }
    renderer.Show(list);
    glFinish();
    ++frame;
  };
  for (int i = 0; i < 5; ++i) show();  // the driver makes its programs
  for (auto _ : state) show();
}

}  // namespace

BENCHMARK_CAPTURE(BusyBoard, still, 0, false)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();
BENCHMARK_CAPTURE(BusyBoard, twelve_move, 50, false)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();
BENCHMARK_CAPTURE(BusyBoard, all_move, 1, false)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(BusyBoard, all_turn, 1, true)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
