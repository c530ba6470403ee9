#pragma once
#include "engine/render/Material.h"
#include "engine/render/Shape.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Shows a sprite, stretched over its object's rectangle. Its fields may be set at any time; it notices.
class Image : public Graphic {
 public:
  RECORD(Image, Graphic)

  FIELD(sprite, SpritePtr);         // without one it shows nothing, yet takes touches
  FIELD(plain, bool) = false;       // no sprite: a rectangle of its colour
  FIELD(sliced, bool) = false;      // the sprite's border keeps its width
  FIELD(tiled, bool) = false;       // repeated instead of stretched
  FIELD(keepAspect, bool) = false;  // as large as fits into the rectangle
  FIELD(fillAmount, float) = 1;     // how much of it shows: progress bars and cool-downs
  FIELD(fillMethod, FillMethod) = FillMethod::Horizontal;
  FIELD(fillOrigin, FillOrigin) = FillOrigin::Left;
  FIELD(clockwise, bool) = true;
  FIELD(material, Material);  // its own copy, so settings reach no other image

  void SetNativeSize();  // makes its object as large as the sprite

  void Draw(const Painting& painting) override;
  Vec2 PreferredSize(float width) const override;

 private:
  struct Look {
    SpritePtr sprite;
    Color color;
    float fillAmount = 0;
    FillMethod fillMethod = FillMethod::Horizontal;
    FillOrigin fillOrigin = FillOrigin::Left;
    bool clockwise = false, plain = false, sliced = false, tiled = false, keepAspect = false;
    uint32_t stamp = 0;
    friend bool operator==(const Look&, const Look&) = default;
  };
  Shape Build(const Color& tinted, const Affine& toCanvas) const;

  Look built_;
  Shape shape_;
};

}  // namespace engine
