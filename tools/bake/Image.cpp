/*
 * Halves images and finds the boxes by which they are trimmed and drawn. Both boxes are in
 * coordinates of the image, also where OpaqueBox looks only within a part of it.
 */
#include "tools/bake/Image.h"

#include <algorithm>

namespace bake {

Image Halved(const Image& image) {
  Image half((image.width + 1) / 2, (image.height + 1) / 2);
  for (int y = 0; y < half.height; y++) {
    for (int x = 0; x < half.width; x++) {
      // Of 5 columns, the third result takes column 4 twice.
      const int right = std::min(2 * x + 1, image.width - 1), below = std::min(2 * y + 1, image.height - 1);
      const uint32_t four[] = {image.At(2 * x, 2 * y), image.At(right, 2 * y), image.At(2 * x, below),
                               image.At(right, below)};
      uint32_t& mean = half.At(x, y);
      for (int shift = 0; shift < 32; shift += 8) {
        // Rounds to the nearest: 1 + 1 + 1 + 0 gives 5 / 4 = 1, not 0.
        uint32_t sum = 2;
        for (uint32_t pixel : four) sum += pixel >> shift & 255;
        mean |= sum / 4 << shift;
      }
    }
  }
  return half;
}

Box VisibleBox(const Image& image) {
  int left = image.width, right = -1, top = image.height, bottom = -1;
  for (int y = 0; y < image.height; y++) {
    for (int x = 0; x < image.width; x++) {
      if (!image.At(x, y)) continue;
      left = std::min(left, x), right = std::max(right, x);
      top = std::min(top, y), bottom = y;
    }
  }
  // A clear image still gets one pixel, since Copy in Atlas.cpp clamps to width - 1.
  if (right < 0) return {0, 0, 1, 1};
  left = std::max(left - 1, 0), right = std::min(right + 1, image.width - 1);
  top = std::max(top - 1, 0), bottom = std::min(bottom + 1, image.height - 1);
  return {left, top, right - left + 1, bottom - top + 1};
}

Box OpaqueBox(const Image& image, const Box& within) {
  // Row by row, the opaque runs above each pixel form a histogram; a stack of rising bars finds its largest rectangle.
  std::vector<int> heights(within.width + 1);
  std::vector<int> rising;
  Box best;
  for (int y = within.y; y < within.y + within.height; y++) {
    rising.clear();
    for (int x = 0; x <= within.width; x++) {
      // The column past the end has height 0, which takes the last bars off the stack.
      bool isOpaque = x < within.width && image.At(within.x + x, y) >> 24 == 255;
      heights[x] = isOpaque ? heights[x] + 1 : 0;
      while (!rising.empty() && heights[rising.back()] >= heights[x]) {
        int height = heights[rising.back()];
        rising.pop_back();
        // A bar reaches left to just behind the next lower one. With heights 2, 3, 1, at x = 2 the
        // 3 gives an area of 3, then the 2, from left = 0, gives 4.
        int left = rising.empty() ? 0 : rising.back() + 1;
        if (int64_t(height) * (x - left) > int64_t(best.width) * best.height) {
          best = {within.x + left, y - height + 1, x - left, height};
        }
      }
      rising.push_back(x);
    }
  }
  return best;
}

}  // namespace bake
