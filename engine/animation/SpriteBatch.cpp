#include "engine/animation/SpriteBatch.h"

#include "engine/render/DrawList.h"

namespace engine {

void SpriteBatch::Add(const Sprite* sprite, const Affine& place, const Color& color) {
  const std::shared_ptr<Texture> none;
  const auto& texture = sprite ? sprite->texture : none;
  if (used_ == 0 || shapes_[used_ - 1].texture != texture) {
    if (used_ == shapes_.size()) shapes_.emplace_back();
    shapes_[used_].texture = texture;
    shapes_[used_++].vertices.clear();
  }
  const Rect area = sprite ? Rect{sprite->trimmed.x - sprite->size.x / 2, sprite->trimmed.y - sprite->size.y / 2,
                                  sprite->trimmed.width, sprite->trimmed.height}
                           : Rect{-0.5f, -0.5f, 1, 1};
  const Rect uv = sprite ? sprite->uv : Rect{};
  const uint32_t paint = Premultiplied(color);
  shapes_[used_ - 1].vertices.insert(shapes_[used_ - 1].vertices.end(),
                                     {{place.Apply({area.x, area.y}), {uv.x, uv.y}, paint},
                                      {place.Apply({area.Right(), area.y}), {uv.Right(), uv.y}, paint},
                                      {place.Apply({area.Right(), area.Top()}), {uv.Right(), uv.Top()}, paint},
                                      {place.Apply({area.x, area.Top()}), {uv.x, uv.Top()}, paint}});
}

void SpriteBatch::Draw(DrawList& list, const Material& material) const {
  for (size_t i = 0; i < used_; ++i) list.Add(shapes_[i], material);
}

}  // namespace engine
