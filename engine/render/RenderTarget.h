#pragma once
#include <memory>

#include "engine/render/Bitmap.h"

namespace engine {

class Texture;

// A picture that can be drawn into (see Renderer::Draw) and then used like any other texture.
class RenderTarget {
 public:
  RenderTarget(int width, int height);
  ~RenderTarget();
  RenderTarget(const RenderTarget&) = delete;
  RenderTarget& operator=(const RenderTarget&) = delete;

  int Width() const;
  int Height() const;
  const std::shared_ptr<Texture>& Picture() const { return texture_; }

  void Fill(Texture& picture);  // with all of another picture, stretched
  void Blur(float radius);      // pixels
  Bitmap Read() const;          // empty if there is no way to draw

  // For the renderer: where drawing or reading goes from now on. False if there is no way to draw.
  bool UseForDrawing() const;
  bool UseForReading() const;

 private:
  bool Bind(unsigned where) const;

  std::shared_ptr<Texture> texture_;
  mutable unsigned frame_ = 0, context_ = 0;
};

}  // namespace engine
