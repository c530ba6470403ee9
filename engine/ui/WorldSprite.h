#pragma once
#include "engine/render/Material.h"
#include "engine/render/Shape.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Graphic.h"

namespace engine {

// A sprite in the world, in the middle of its object and in its natural size: 100 of its units are one world unit.
class WorldSprite : public Graphic {
 public:
  RECORD(WorldSprite, Graphic)

  FIELD(sprite, SpritePtr);
  FIELD(flipX, bool) = false;
  FIELD(flipY, bool) = false;
  FIELD(material, Material);

  void Draw(const Painting& painting) override;
  Rect Area() const override;

 private:
  struct Look {
    SpritePtr sprite;
    Color color;
    bool flipX = false, flipY = false;
    uint32_t stamp = 0;
    friend bool operator==(const Look&, const Look&) = default;
  };
  Look built_;
  Shape shape_;
};

}  // namespace engine
