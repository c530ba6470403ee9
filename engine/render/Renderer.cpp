#include "engine/render/Renderer.h"

#include "engine/render/Painter.h"
#include "engine/render/RenderDevice.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/TextureAccess.h"

namespace engine {

Renderer::Renderer(std::unique_ptr<RenderDevice> device)
    : device_(std::move(device)), painter_(std::make_unique<Painter>()) {}

Renderer::~Renderer() = default;

float Renderer::Scale() const {
  return std::min(float(device_->Width()) / CanvasArea.width, float(device_->Height()) / CanvasArea.height);
}

void Renderer::Show(const DrawList& list) {
  effort_ = {};
  if (!device_->Works()) return;
  // A screen of nearly the canvas's shape is filled: a bar of one or two pixels would only look like a mistake.
  const auto fit = [&](float length, int room) {
    const int pixels = int(std::round(length * Scale()));
    return room - pixels <= 2 ? room : pixels;
  };
  const int width = fit(CanvasArea.width, device_->Width()), height = fit(CanvasArea.height, device_->Height());
  if (width <= 0 || height <= 0) return;
  if (!picture_ || picture_->Width() != width || picture_->Height() != height) {
    picture_ = std::make_unique<RenderTarget>(width, height);
    seen_.clear();
  }
  if (!painter_->Paint(list, *picture_, CanvasArea, &seen_, true) && !device_->NeedsPicture()) return;
  const Painter::Effort& effort = painter_->LastEffort();
  effort_ = {effort.batches, effort.quads, float(effort.tiles) / float(effort.allTiles)};
  device_->Present(*picture_, painter_->Changed());
}

void Renderer::Draw(const DrawList& list, RenderTarget& target, const Rect& part, bool clear) {
  if (device_->Works() && !part.Empty()) painter_->Paint(list, target, part, nullptr, clear);
}

void Renderer::PrepareNext() {
  if (device_->Works()) TextureAccess::HandOverNext();
}

Vec2 Renderer::ToCanvas(Vec2 share) const {
  const Vec2 pixels{float(device_->Width()), float(device_->Height())};
  return CanvasArea.Centre() + Vec2{share.x - 0.5f, 0.5f - share.y} * pixels / std::max(Scale(), 1e-6f);
}

Bitmap Renderer::Picture() const { return picture_ ? picture_->Read() : Bitmap(); }

bool Renderer::Shot(const std::filesystem::path& file) const { return Picture().Save(file); }

}  // namespace engine
