#pragma once
#include <limits>
#include <memory>
#include <vector>

#include "engine/core/Math.h"
#include "engine/render/Material.h"
#include "engine/render/Shape.h"
#include "engine/render/Text.h"

namespace engine {

inline constexpr Rect CanvasArea{0, 0, 1334, 750};

// What a frame shows, from back to front, in canvas units. Filled anew for every frame; the renderer finds out by
// itself what has changed, what is hidden and what can be drawn together.
class DrawList {
 public:
  static constexpr int AllLetters = std::numeric_limits<int>::max();

  void Clear();
  void Add(const Shape& shape, const Material& material = {});
  // `place` puts the text's box on the canvas, `tint` multiplies all its colours.
  void Add(const TextLayout& text, const Affine& place, const Color& tint = {}, const Material& material = {},
           int letters = AllLetters);

  // What follows shows only inside `area`, until the matching PopClip. Clips within clips are cut by each other.
  void PushClip(const Rect& area);
  void PopClip();
  const Rect& Clip() const { return clips_.back(); }  // to leave out early what can't be seen

 private:
  friend class Painter;  // the renderer's way in
  struct Item {
    uint32_t firstVertex = 0, vertexCount = 0;
    uint32_t texture = 0, material = 0, text = 0;  // indexes; 0 for none
    Rect clip, bounds, opaque;
  };
  struct Text {
    TextLayout layout;
    Affine place;
    Color tint;
    int letters = 0;
  };
  uint32_t MaterialIndex(const Material& material);

  std::vector<Item> items_;
  std::vector<Vertex> vertices_;
  std::vector<std::shared_ptr<Texture>> textures_{nullptr};
  std::vector<Material> materials_{Material()};
  std::vector<Text> texts_{Text()};
  std::vector<Rect> clips_{Rect{-1e9f, -1e9f, 2e9f, 2e9f}};
};

}  // namespace engine
