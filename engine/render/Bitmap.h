#pragma once
#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A picture in memory: rows from the top, four bytes a pixel (red, green, blue, alpha), not premultiplied.
struct Bitmap {
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;

  Bitmap() = default;
  Bitmap(int width, int height) : width(width), height(height), pixels(size_t(width) * height * 4) {}

  bool Empty() const { return pixels.empty(); }
  uint8_t* At(int x, int y) { return &pixels[(size_t(y) * width + x) * 4]; }
  const uint8_t* At(int x, int y) const { return &pixels[(size_t(y) * width + x) * 4]; }

  // From a file's bytes (PNG, JPEG and the like); empty, with a log line that names `what`, if they are no picture.
  static Bitmap Decode(std::string_view file, std::string_view what = "picture");
  std::string Png() const;
  std::string Jpeg(int quality = 88) const;
  // PNG, or JPEG if the name ends in .jpg or .jpeg.
  bool Save(const std::filesystem::path& file) const;
};

}  // namespace engine
