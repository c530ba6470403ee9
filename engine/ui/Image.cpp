#include "engine/ui/Image.h"

#include "engine/core/SceneObject.h"
#include "engine/render/DrawList.h"
#include "engine/render/FieldForms.h"

namespace engine {

REGISTER_COMPONENT(Image);

void Image::SetNativeSize() {
  if (sprite) Object().SetSize(sprite->size);
}

Vec2 Image::PreferredSize(float) const { return sprite ? sprite->size : Vec2(); }

void Image::Draw(const Painting& painting) {
  if (!sprite && !plain) return;
  Look look{sprite,     color * painting.tint, fillAmount, fillMethod, fillOrigin, clockwise, plain, sliced, tiled,
            keepAspect, painting.stamp};
  if (material.GetKind() == Material::Additive) {
    // Light comes in steps of 5 of 255, which nobody sees: a lamp that slowly flickers would else have half of the room
    // drawn anew in each frame.
    const float steps = std::max({look.color.r, look.color.g, look.color.b, 0.1f}) * 51;
    look.color.a = std::round(look.color.a * steps) / steps;
  }
  if (look != built_) {
    if (PreferredSize(0) != (built_.sprite ? built_.sprite->size : Vec2())) Object().NotifyLayout();
    shape_ = Build(look.color, painting.toCanvas);
    built_ = std::move(look);
  }
  painting.list.Add(shape_, material);
}

Shape Image::Build(const Color& tinted, const Affine& toCanvas) const {
  Rect area = Area();
  const float amount = std::clamp(fillAmount, 0.f, 1.f);
  if (keepAspect && sprite && sprite->size.x > 0 && sprite->size.y > 0) {
    const Vec2 size = sprite->size * std::min(area.width / sprite->size.x, area.height / sprite->size.y);
    const Vec2 pivot = Object().Pivot(), rest = area.Size() - size;
    area = {area.x + rest.x * pivot.x, area.y + rest.y * pivot.y, size.x, size.y};
  }
  const bool straight = fillMethod == FillMethod::Horizontal || fillMethod == FillMethod::Vertical;
  if (amount < 1 && !straight && sprite && !plain)
    return Shape::Filled(*sprite, area, toCanvas, tinted, {fillMethod, fillOrigin, amount, clockwise});
  // A bar with round ends keeps them at every length.
  if (amount < 1 && (plain || sliced)) {
    if (amount == 0) return {};
    const Vec2 size = area.Size();
    const Border ends = sprite && !plain ? sprite->border : Border();
    if (fillMethod == FillMethod::Vertical) {
      area.height = std::max(area.height * amount, std::min(area.height, ends.bottom + ends.top));
      if (fillOrigin == FillOrigin::Top) area.y += size.y - area.height;
    } else {
      area.width = std::max(area.width * amount, std::min(area.width, ends.left + ends.right));
      if (fillOrigin == FillOrigin::Right) area.x += size.x - area.width;
    }
  } else if (amount < 1) {
    return Shape::Filled(*sprite, area, toCanvas, tinted, {fillMethod, fillOrigin, amount, clockwise});
  }
  if (plain) return Shape::Box(area, toCanvas, tinted);
  if (sliced) return Shape::Sliced(*sprite, area, toCanvas, tinted);
  if (tiled) return Shape::Tiled(*sprite, area, toCanvas, tinted);
  return Shape::Plain(*sprite, area, toCanvas, tinted);
}

}  // namespace engine
