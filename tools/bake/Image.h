#pragma once
#include <cstddef>
#include <cstdint>
#include <vector>

namespace bake {

struct Box {
  int x = 0, y = 0, width = 0, height = 0;
  bool operator==(const Box&) const = default;
};

// Pixels from the top, each 0xAARRGGBB with its colour multiplied by its alpha.
struct Image {
  Image() = default;
  Image(int width, int height) : width(width), height(height), pixels(size_t(width) * height) {}

  uint32_t& At(int x, int y) { return pixels[size_t(y) * width + x]; }
  uint32_t At(int x, int y) const { return pixels[size_t(y) * width + x]; }

  int width = 0, height = 0;
  std::vector<uint32_t> pixels;
};

// Each pixel of the result is the mean of four. Odd edges run on.
Image Halved(const Image& image);

// The part that shows anything, with one clear pixel around it where there is one: its edges stay soft when scaled.
Box VisibleBox(const Image& image);

// The largest rectangle without a see-through pixel.
Box OpaqueBox(const Image& image, const Box& within);

}  // namespace bake
