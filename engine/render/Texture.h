#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/render/Bitmap.h"

namespace engine {

class RenderTarget;

// A picture for drawing. It can be made before there is a screen, and without one: the driver gets it when it is first
// drawn. Texture coordinates run from 0 to 1, (0, 0) is the lower left corner.
//
// One that was loaded from a PNG file stays packed until it is needed, and all of those share a budget of memory: when
// that is used up, the ones that haven't been seen for longest are only their files again.
class Texture {
 public:
  enum class Filter { Smooth, Sharp };

  static std::shared_ptr<Texture> From(Bitmap image, Filter filter = Filter::Smooth);
  // From a file's bytes; none, with a log line that names `what`, if they are no picture.
  static std::shared_ptr<Texture> Load(std::string file, const std::string& what = "picture",
                                       Filter filter = Filter::Smooth);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int Width() const { return width_; }
  int Height() const { return height_; }
  void Prepare();  // unpacks it while the game goes on: for large pictures that will soon be seen
  // Whether something solid is drawn there, to within a few pixels. Of a picture without a file it's always true.
  bool IsSolidAt(Vec2 point);
  // Replaces the pixels from column x and row y (from the top) on.
  void Update(int x, int y, const Bitmap& part);

 private:
  friend struct TextureAccess;  // the renderer's way in
  struct Waiting;
  struct File;
  Texture(int width, int height, Filter filter);
  void TraceOutline();  // while its pixels are at hand

  int width_, height_;
  Filter filter_;
  uint64_t stamp_;                    // differs between any two textures, and after each change
  std::unique_ptr<Waiting> waiting_;  // until the driver has it
  std::shared_ptr<const File> file_;  // from which it can be had again
  std::vector<bool> outline_;         // of that file: what is solid, on a coarse grid
  uint64_t seen_ = 0;                 // in which painting it was last
  unsigned handle_ = 0, context_ = 0;
  std::unique_ptr<RenderTarget> half_;  // half as large, for drawing it small
  uint64_t halfStamp_ = 0;
};

}  // namespace engine
