/*
 * Draws a sprite around the middle of its object, and builds its shape anew only when sprite,
 * colour, flips or the painting's stamp have changed.
 */
#include "engine/ui/WorldSprite.h"

#include "engine/render/DrawList.h"
#include "engine/render/FieldForms.h"

namespace engine {

REGISTER_COMPONENT(WorldSprite);

Rect WorldSprite::Area() const {
  if (!sprite) return {};
  // A sprite of 200 by 100 units gives {-1, -0.5, 2, 1}.
  const Vec2 size = sprite->size / 100;
  return {-size.x / 2, -size.y / 2, size.x, size.y};
}

void WorldSprite::Draw(const Painting& painting) {
  if (!sprite) return;
  Look look{sprite, color * painting.tint, flipX, flipY, painting.stamp};
  if (look != built_) {
    const Affine flip{flipX ? -1.f : 1.f, 0, 0, flipY ? -1.f : 1.f, 0, 0};
    shape_ = Shape::Plain(*sprite, Area(), painting.toCanvas * flip, look.color);
    built_ = std::move(look);
  }
  painting.list.Add(shape_, material);
}

}  // namespace engine
