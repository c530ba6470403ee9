#pragma once
#include "engine/render/Texture.h"

namespace engine {

// What only the renderer may do with textures.
struct TextureAccess {
  // The driver's name for it, handing it over first if need be; 0 if its pixels went with an earlier context.
  static unsigned Handle(Texture& texture);
  static uint64_t Stamp(const Texture& texture) { return texture.stamp_; }
  static void Touch(Texture& texture);  // after drawing into it
  static std::shared_ptr<Texture> Blank(int width, int height);

  // Rows from the bottom, premultiplied, in the driver's order.
  static void Replace(Texture& texture, int x, int y, int width, int height, const uint32_t* pixels, int rowLength);
};

}  // namespace engine
