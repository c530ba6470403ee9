#include <benchmark/benchmark.h>

#include "engine/core/World.h"
#include "engine/render/Texture.h"
#include "engine/ui/Image.h"
#include "engine/ui/LineLayout.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Text.h"

using namespace engine;

namespace {

Ref<SceneObject> Node(const Ref<SceneObject>& parent, Vec2 at = {}) {
  auto object = SceneObject::Create("node", parent);
  object->SetPosition(at);
  object->SetSize({90, 90});
  return object;
}

// 63 cells of 31 nodes: four pictures to be seen in each, three faded away, ten nodes hidden, the others empty.
struct Board {
  World world;
  Screen screen{world};
  Ref<SceneObject> root = screen.CreateRoot("board");
  Board() {
    const auto sprite = Sprite::Whole(Texture::From(Bitmap(64, 64)));
    for (int i = 0; i < 63; ++i) {
      auto cell = Node(root, {-400.f + 100 * float(i % 9), -300.f + 100 * float(i / 9)});
      cell->Add<Image>()->sprite = sprite;
      for (int group = 0; group < 3; ++group) {
        auto parent = Node(cell);
        for (int n = 0; n < 9; ++n) {
          auto node = Node(parent);
          if (n % 3) continue;
          auto image = node->Add<Image>();
          image->sprite = sprite;
          image->color.a = group == 1 ? 0 : 1;
        }
        parent->SetActive(group < 2);
      }
    }
  }
};

void BoardAtRest(benchmark::State& state) {
  Board board;
  for (auto _ : state) board.world.RunFrame();
}

void BoardMoving(benchmark::State& state) {
  Board board;
  for (auto _ : state) {
    board.root->SetPosition({board.root->Position().x == 0 ? 0.1f : 0, 0});
    board.world.RunFrame();
  }
}

void BoardParked(benchmark::State& state) {
  Board board;
  board.root->SetPosition({50, 0});
  for (auto _ : state) board.world.RunFrame();
}

void TouchOnBoard(benchmark::State& state) {
  Board board;
  for (auto _ : state) benchmark::DoNotOptimize(board.screen.HitsAt({600, 300}));
}

void ListOfHundredRowsLaidOut(benchmark::State& state) {
  World world;
  Screen screen(world);
  Text::SetDefaultFont(Font::Load("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"));
  auto list = screen.CreateRoot("list")->Add<VerticalLayout>();
  list->SetControl(true, true);
  for (int i = 0; i < 100; ++i) {
    auto row = Node(&list->Object());
    row->Add<HorizontalLayout>()->SetControl(true, true);
    for (int n = 0; n < 4; ++n) Node(row)->Add<Text>()->SetText("words");
  }
  for (auto _ : state) Layout::Rebuild(&list->Object());
  Text::SetDefaultFont(nullptr);
}

BENCHMARK(BoardAtRest);
BENCHMARK(BoardMoving);
BENCHMARK(BoardParked);
BENCHMARK(TouchOnBoard);
BENCHMARK(ListOfHundredRowsLaidOut);

}  // namespace
