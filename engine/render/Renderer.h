#pragma once
#include <filesystem>
#include <memory>

#include "engine/core/Math.h"
#include "engine/render/Bitmap.h"
#include "engine/render/DrawList.h"

namespace engine {

class Painter;
class RenderDevice;
class RenderTarget;

// Shows draw lists, letterboxed and scaled to the device. Only what differs from the last frame is drawn again.
class Renderer {
 public:
  explicit Renderer(std::unique_ptr<RenderDevice> device);
  ~Renderer();

  void Show(const DrawList& list);
  // Draws a part of the canvas into a picture, over what it already holds unless `clear` is set.
  void Draw(const DrawList& list, RenderTarget& target, const Rect& part = CanvasArea, bool clear = true);

  // Between frames: takes a picture that was loaded ahead to the driver, so that the first frame with it needn't wait.
  void PrepareNext();

  // To canvas units, from {0, 0} in the window's upper left corner to {1, 1}: its own units may have several pixels.
  Vec2 ToCanvas(Vec2 shareOfWindow) const;

  Bitmap Picture() const;  // what is shown, without the letterbox's bars
  bool Shot(const std::filesystem::path& file) const;

  // What the last frame cost.
  struct Effort {
    int batches = 0, quads = 0;
    float drawnArea = 0;  // share of the picture
  };
  const Effort& LastEffort() const { return effort_; }

 private:
  float Scale() const;  // pixels for each canvas unit

  std::unique_ptr<RenderDevice> device_;  // first, so that it goes last
  std::unique_ptr<Painter> painter_;
  std::unique_ptr<RenderTarget> picture_;
  std::vector<uint64_t> seen_;
  Effort effort_;
};

}  // namespace engine
