#include "engine/animation/SpriteBatch.h"

#include "engine/render/DrawList.h"

namespace engine {

void SpriteBatch::Add(const Sprite* sprite, const Affine& place, const Color& color) {
  static const std::shared_ptr<Texture> none;
  const auto& texture = sprite ? sprite->texture : none;
  const float scale = std::sqrt(std::abs(place.Determinant()));
  const float alike = order_ == Order::Kept ? 1.2f : 1.6f;
  const auto first = parts_.begin() + ptrdiff_t(order_ == Order::Kept && used_ > 0 ? used_ - 1 : 0);
  auto part = std::find_if(first, parts_.begin() + ptrdiff_t(used_), [&](const Part& known) {
    return known.shape.texture == texture && scale < known.scale * alike && scale > known.scale / alike;
  });
  if (part == parts_.begin() + ptrdiff_t(used_)) {
    if (used_ == parts_.size()) parts_.emplace_back();
    part = parts_.begin() + ptrdiff_t(used_++);
    part->shape.texture = texture;
    part->shape.vertices.clear();
    part->scale = scale;
  }
  const Rect area = sprite ? Rect{sprite->trimmed.x - sprite->size.x / 2, sprite->trimmed.y - sprite->size.y / 2,
                                  sprite->trimmed.width, sprite->trimmed.height}
                           : Rect{-0.5f, -0.5f, 1, 1};
  const Rect uv = sprite ? sprite->uv : Rect{};
  const uint32_t paint = Premultiplied(color);
  auto& vertices = part->shape.vertices;
  vertices.insert(vertices.end(), {{place.Apply({area.x, area.y}), {uv.x, uv.y}, paint},
                                   {place.Apply({area.Right(), area.y}), {uv.Right(), uv.y}, paint},
                                   {place.Apply({area.Right(), area.Top()}), {uv.Right(), uv.Top()}, paint},
                                   {place.Apply({area.x, area.Top()}), {uv.x, uv.Top()}, paint}});
}

void SpriteBatch::Draw(DrawList& list, const Material& material) const {
  for (size_t i = 0; i < used_; ++i) list.Add(parts_[i].shape, material);
}

}  // namespace engine
