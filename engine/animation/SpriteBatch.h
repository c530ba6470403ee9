#pragma once
#include <vector>

#include "engine/render/Shape.h"
#include "engine/render/Sprite.h"

namespace engine {

class DrawList;
class Material;

// Many small sprites in few shapes.
class SpriteBatch {
 public:
  enum class Order { Kept, Any };  // from back to front as they are added, or however it is drawn fastest
  explicit SpriteBatch(Order order = Order::Kept) : order_(order) {}

  void Clear() { used_ = 0; }
  // The sprite's middle lies on the origin of `place`. Without a sprite: a square of one unit.
  void Add(const Sprite* sprite, const Affine& place, const Color& color);
  void Draw(DrawList& list, const Material& material) const;

 private:
  // The renderer takes a finer or coarser picture for a whole shape, so only sprites of like scale share one.
  struct Part {
    Shape shape;
    float scale = 0;
  };
  const Order order_;
  std::vector<Part> parts_;
  size_t used_ = 0;  // the others keep their memory for the next time
};

}  // namespace engine
