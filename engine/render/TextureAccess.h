#pragma once
#include <span>

#include "engine/render/Texture.h"

namespace engine {

// Premultiplied, rows from the bottom; blue, green, red, alpha.
using Pixels = std::shared_ptr<uint32_t>;
Pixels BlankPixels(int width, int height);  // costs memory only where it is written to

// What only the renderer may do with textures.
struct TextureAccess {
  // The driver's name for it, handing it over first if need be; 0 if its pixels went with an earlier context.
  static unsigned Handle(Texture& texture);
  // The same picture, halved in size as often as suits this many of its pixels falling on one of the target's.
  // (The driver's own such chains would cost the software driver its fast code.)
  static unsigned Handle(Texture& texture, float pixelsOnOne);
  // Before a painting with these: begins to unpack them, all at once, and lets others make room.
  static void Expect(std::span<const std::shared_ptr<Texture>> textures);
  // Gives the driver one of the pictures that were prepared before anything shows them.
  static void HandOverNext();
  static uint64_t Stamp(const Texture& texture) { return texture.stamp_; }
  static void Touch(Texture& texture);  // after drawing into it
  static std::shared_ptr<Texture> Unfilled(int width, int height);

  static void Replace(Texture& texture, int x, int y, int width, int height, const uint32_t* pixels, int rowLength);

 private:
  static size_t Bytes(const Texture* texture);  // with its halves
  static void Pack(Texture& texture);           // gives up all but its file
};

}  // namespace engine
