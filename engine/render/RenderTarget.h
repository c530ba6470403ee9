#pragma once
#include <memory>

#include "engine/render/Image.h"

namespace engine {

class Texture;

// A picture that can be drawn into, and then used like any other texture.
class RenderTarget {
 public:
  RenderTarget(int width, int height);
  ~RenderTarget();
  RenderTarget(const RenderTarget&) = delete;
  RenderTarget& operator=(const RenderTarget&) = delete;

  int Width() const;
  int Height() const;
  const std::shared_ptr<Texture>& Picture() const { return texture_; }

  void Blur(float radius);  // pixels
  Image Read() const;       // empty if there is no way to draw

 private:
  friend class Painter;
  bool Use() const;  // directs drawing to it

  std::shared_ptr<Texture> texture_;
  mutable unsigned frame_ = 0;
  mutable unsigned context_ = 0;
};

}  // namespace engine
