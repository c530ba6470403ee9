#pragma once
#include <vector>

#include "engine/render/Shape.h"
#include "engine/render/Sprite.h"

namespace engine {

class DrawList;
class Material;

// Many small sprites in as few shapes as their textures allow, from back to front.
class SpriteBatch {
 public:
  void Clear() { used_ = 0; }
  // The sprite's middle lies on the origin of `place`. Without a sprite: a square of one unit.
  void Add(const Sprite* sprite, const Affine& place, const Color& color);
  void Draw(DrawList& list, const Material& material) const;

 private:
  std::vector<Shape> shapes_;
  size_t used_ = 0;  // the others keep their memory for the next time
};

}  // namespace engine
