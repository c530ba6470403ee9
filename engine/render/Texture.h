#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "engine/render/Bitmap.h"

namespace engine {

// A picture for drawing. It can be made before there is a screen, and without one: the driver gets it when it is first
// drawn. Texture coordinates run from 0 to 1, (0, 0) is the lower left corner.
class Texture {
 public:
  enum class Filter { Smooth, Sharp };

  static std::shared_ptr<Texture> From(const Bitmap& image, Filter filter = Filter::Smooth);
  // From a file's bytes; none, with a log line that names `what`, if they are no picture.
  static std::shared_ptr<Texture> Load(std::string file, const std::string& what = "picture",
                                       Filter filter = Filter::Smooth);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int Width() const { return width_; }
  int Height() const { return height_; }
  // Replaces the pixels from column x and row y (from the top) on.
  void Update(int x, int y, const Bitmap& part);

 private:
  friend struct TextureAccess;  // the renderer's way in
  struct Waiting;
  Texture(int width, int height, Filter filter);

  int width_, height_;
  Filter filter_;
  uint64_t stamp_;                    // differs between any two textures, and after each change
  std::unique_ptr<Waiting> waiting_;  // until the driver has it
  unsigned handle_ = 0, context_ = 0;
};

}  // namespace engine
