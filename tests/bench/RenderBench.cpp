/*
 * Times how long it takes to list a crowd of sprites and labels and to draw it on a headless
 * device until the graphics work is done. The four benches share one scene and differ in how many
 * of its members move and in whether the sprites turn. The number is the median of 200 frames,
 * after five that are not counted.
 */
#include <GLES3/gl3.h>

#include <random>

#include "engine/assets/GameContent.h"
#include "engine/render/RenderDevice.h"
#include "engine/render/Renderer.h"
#include "tests/bench/Bench.h"

using namespace engine;

namespace {

// 500 sprites and 100 labels over a full-screen background. One of every `some` moves, or none.
double Crowd(int some, bool turning) {
  OpenGameContent();
  const auto icons = Assets::Get<SpriteAtlas>("icons");
  const auto backdrop = Assets::Get<SpriteAtlas>("backdrop");
  if (!icons || !backdrop) throw std::runtime_error("the pictures are not built");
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
    // Seeded anew in each frame, so places and pictures come out the same and only `frame` makes a
    // difference.
    std::mt19937 dice(7);
    for (int i = 0; i < 600; ++i) {
      // With 50 these are 0, 50 and so on up to 550: ten sprites and two labels. Asking `some`
      // first avoids a division by zero.
      const bool moves = some && i % some == 0;
      const Vec2 place{float(dice() % 1260) + float(moves ? frame % 60 : 0), float(dice() % 680)};
      if (i >= 500) {
        list.Add(labels[i - 500], Affine::Of(place, 0, {1, 1}));
        continue;
      }
      const Sprite& sprite = *sprites[dice() % sprites.size()];
      // The longer side becomes 60: 120 by 80 shrinks to 60 by 40.
      const Vec2 size = sprite.size * (60 / std::max(sprite.size.x, sprite.size.y));
      list.Add(Shape::Plain(sprite, {0, 0, size.x, size.y}, Affine::Of(place, turning ? float(frame + i) : 0, {1, 1})));
    }
    renderer.Show(list);
    glFinish();
    ++frame;
  };
  for (int i = 0; i < 5; ++i) show();  // the driver makes its programs
  return bench::Median(200, show);
}

}  // namespace

BENCH(crowd_still, ms) { return Crowd(0, false); }
BENCH(crowd_twelve_move, ms) { return Crowd(50, false); }
BENCH(crowd_all_move, ms) { return Crowd(1, false); }
BENCH(crowd_all_turn, ms) { return Crowd(1, true); }
