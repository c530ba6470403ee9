#pragma once
#include <memory>
#include <span>

#include "engine/core/Math.h"

struct SDL_Window;

namespace engine {

class RenderTarget;

// The way to the graphics driver, with a graphics card or without. If there is no way, one log line says why, and the
// game goes on without pictures. One device exists at a time.
class RenderDevice {
 public:
  static std::unique_ptr<RenderDevice> Headless(int width = 1334, int height = 750);
  static std::unique_ptr<RenderDevice> Window(SDL_Window* window);  // made with SDL_WINDOW_OPENGL
  virtual ~RenderDevice() = default;

  virtual bool Works() const = 0;
  virtual int Width() const = 0;  // pixels; follows the window
  virtual int Height() const = 0;
  virtual bool NeedsPicture() const = 0;  // because it has shown none at this size, or lost it
  // In the middle, with black bars around it. Since the last time, only these parts have changed.
  virtual void Present(const RenderTarget& picture, std::span<const Rect> changed) = 0;
};

}  // namespace engine
