#include "engine/render/RenderTarget.h"

#include "engine/render/DrawingTime.h"
#include "engine/render/Gl.h"
#include "engine/render/Shaders.h"
#include "engine/render/Shape.h"
#include "engine/render/TextureAccess.h"

namespace engine {
namespace {

// Fills `to` with what `look` makes of `from`.
void Filter(Texture& from, const RenderTarget& to, Look look) {
  const DrawingTime counted;
  const unsigned texture = TextureAccess::Handle(from);
  if (!texture || !to.UseForDrawing()) return;
  const float width = float(to.Width()), height = float(to.Height());
  const Shader& shader = UseShader(look, width, height);
  const bool up = look == Look::BlurUp;
  glUniform2f(shader.step, (up ? 0.5f : 1.f) / float(from.Width()), (up ? 0.5f : 1.f) / float(from.Height()));
  glBindTexture(GL_TEXTURE_2D, texture);
  glDisable(GL_BLEND);
  glBindBuffer(GL_ARRAY_BUFFER, 0);
  const Vertex corners[] = {
      {{0, 0}, {0, 0}, 0}, {{width, 0}, {1, 0}, 0}, {{0, height}, {0, 1}, 0}, {{width, height}, {1, 1}, 0}};
  glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), &corners[0].position);
  glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), &corners[0].uv);
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), &corners[0].color);
  for (unsigned i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
  glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

}  // namespace

RenderTarget::RenderTarget(int width, int height)
    : texture_(TextureAccess::Unfilled(std::clamp(width, 1, 8192), std::clamp(height, 1, 8192))) {}

RenderTarget::~RenderTarget() {
  if (frame_ && context_ == gl::Context()) glDeleteFramebuffers(1, &frame_);
}

int RenderTarget::Width() const { return texture_->Width(); }
int RenderTarget::Height() const { return texture_->Height(); }

bool RenderTarget::Bind(unsigned where) const {
  const unsigned texture = gl::Context() ? TextureAccess::Handle(*texture_) : 0;
  if (!texture) return false;
  if (context_ != gl::Context()) {
    context_ = gl::Context();
    glGenFramebuffers(1, &frame_);
    glBindFramebuffer(GL_FRAMEBUFFER, frame_);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
  }
  glBindFramebuffer(where, frame_);
  return true;
}

bool RenderTarget::UseForReading() const { return Bind(GL_READ_FRAMEBUFFER); }

bool RenderTarget::UseForDrawing() const {
  if (!Bind(GL_FRAMEBUFFER)) return false;
  glViewport(0, 0, Width(), Height());
  TextureAccess::Touch(*texture_);
  return true;
}

void RenderTarget::Fill(Texture& picture) { Filter(picture, *this, Look::Picture); }

void RenderTarget::Blur(float radius) {
  // Halving and doubling again, a little softer each time, costs next to nothing for wide blurs.
  const int steps = std::clamp(int(std::round(std::log2(std::max(radius, 1.f)))) - 1, radius > 0 ? 1 : 0, 7);
  std::vector<std::unique_ptr<RenderTarget>> smaller;
  const RenderTarget* from = this;
  for (int i = 0; i < steps; ++i) {
    smaller.push_back(std::make_unique<RenderTarget>((from->Width() + 1) / 2, (from->Height() + 1) / 2));
    Filter(*from->texture_, *smaller.back(), Look::BlurDown);
    from = smaller.back().get();
  }
  for (int i = steps - 1; i >= 0; --i) Filter(*smaller[i]->texture_, i > 0 ? *smaller[i - 1] : *this, Look::BlurUp);
}

Bitmap RenderTarget::Read() const {
  const DrawingTime counted;
  if (!UseForReading()) return {};
  Bitmap image(Width(), Height());
  // The driver's rows begin at the bottom, and its colours are premultiplied.
  glReadPixels(0, 0, Width(), Height(), GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
  for (int y = 0; y < image.height / 2; ++y)
    std::swap_ranges(image.At(0, y), image.At(0, y + 1), image.At(0, image.height - 1 - y));
  for (uint8_t *pixel = image.pixels.data(), *end = pixel + image.pixels.size(); pixel < end; pixel += 4) {
    const int alpha = pixel[3];
    if (alpha == 255) continue;
    for (int i = 0; i < 3; ++i) pixel[i] = alpha ? uint8_t(std::min(255, (pixel[i] * 255 + alpha / 2) / alpha)) : 0;
  }
  return image;
}

}  // namespace engine
