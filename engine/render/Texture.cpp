#include "engine/render/Texture.h"

#include <future>

#include "engine/core/Log.h"
#include "engine/render/Gl.h"
#include "engine/render/TextureAccess.h"

namespace engine {
namespace {

// Blue, green, red, alpha is the one order for which the software driver has fast code.
std::vector<uint32_t> ForDriver(const Bitmap& image) {
  std::vector<uint32_t> result(size_t(image.width) * image.height);
  for (int y = 0; y < image.height; ++y) {
    const uint8_t* from = image.At(0, y);
    uint32_t* to = &result[size_t(image.height - 1 - y) * image.width];
    for (int x = 0; x < image.width; ++x, from += 4) {
      const uint32_t alpha = from[3];
      const auto part = [alpha](uint32_t channel) { return (channel * alpha * 257 + 32896) >> 16; };
      to[x] = part(from[2]) | part(from[1]) << 8 | part(from[0]) << 16 | alpha << 24;
    }
  }
  return result;
}

uint64_t NextStamp() {
  static uint64_t last = 0;
  return ++last;
}

// Width and height stand at a fixed place in a PNG file, so that its pixels can be unpacked while the game goes on.
bool PngSize(const std::string& file, int& width, int& height) {
  if (file.size() < 24 || file.compare(0, 8, "\x89PNG\r\n\x1a\n") != 0 || file.compare(12, 4, "IHDR") != 0)
    return false;
  const auto number = [&file](int at) {
    uint32_t value = 0;
    for (int i = 0; i < 4; ++i) value = value << 8 | uint8_t(file[at + i]);
    return value;
  };
  if (number(16) - 1 >= 16384 || number(20) - 1 >= 16384) return false;
  width = int(number(16));
  height = int(number(20));
  return true;
}

}  // namespace

struct Texture::Waiting {
  std::vector<uint32_t> pixels;
  std::future<std::vector<uint32_t>> unpacking;

  std::vector<uint32_t>& Pixels() {
    if (unpacking.valid()) pixels = unpacking.get();
    return pixels;
  }
};

Texture::Texture(int width, int height, Filter filter)
    : width_(width), height_(height), filter_(filter), stamp_(NextStamp()) {}

Texture::~Texture() {
  if (handle_ && context_ == gl::Context()) glDeleteTextures(1, &handle_);
}

std::shared_ptr<Texture> Texture::From(const Bitmap& image, Filter filter) {
  if (image.Empty()) return nullptr;
  std::shared_ptr<Texture> texture(new Texture(image.width, image.height, filter));
  texture->waiting_ = std::make_unique<Waiting>(ForDriver(image));
  return texture;
}

std::shared_ptr<Texture> Texture::Load(std::string file, const std::string& what, Filter filter) {
  int width, height;
  if (!PngSize(file, width, height)) return From(Bitmap::Decode(file, what), filter);
  std::shared_ptr<Texture> texture(new Texture(width, height, filter));
  texture->waiting_ = std::make_unique<Waiting>();
  texture->waiting_->unpacking = std::async(std::launch::async, [file = std::move(file), what, width, height] {
    const Bitmap image = Bitmap::Decode(file, what);
    return image.width == width && image.height == height ? ForDriver(image)
                                                          : std::vector<uint32_t>(size_t(width) * height);
  });
  return texture;
}

void Texture::Update(int x, int y, const Bitmap& part) {
  if (part.Empty() || x < 0 || y < 0 || x + part.width > width_ || y + part.height > height_) {
    if (!part.Empty()) Log::Warning("A texture's new part lies outside of it");
    return;
  }
  TextureAccess::Replace(*this, x, height_ - y - part.height, part.width, part.height, ForDriver(part).data(),
                         part.width);
}

void TextureAccess::Touch(Texture& texture) { texture.stamp_ = NextStamp(); }

std::shared_ptr<Texture> TextureAccess::Blank(int width, int height) {
  std::shared_ptr<Texture> texture(new Texture(width, height, Texture::Filter::Smooth));
  texture->waiting_ = std::make_unique<Texture::Waiting>(std::vector<uint32_t>(size_t(width) * height));
  return texture;
}

void TextureAccess::Replace(Texture& texture, int x, int y, int width, int height, const uint32_t* pixels,
                            int rowLength) {
  Touch(texture);
  if (texture.waiting_) {
    std::vector<uint32_t>& all = texture.waiting_->Pixels();
    for (int row = 0; row < height; ++row)
      std::copy_n(pixels + size_t(row) * rowLength, width, &all[size_t(y + row) * texture.width_ + x]);
  } else if (texture.context_ == gl::Context()) {
    glBindTexture(GL_TEXTURE_2D, texture.handle_);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, rowLength);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_BGRA_EXT, GL_UNSIGNED_BYTE, pixels);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
  }
}

unsigned TextureAccess::Handle(Texture& texture) {
  if (texture.waiting_ && gl::Context()) {
    texture.context_ = gl::Context();
    glGenTextures(1, &texture.handle_);
    glBindTexture(GL_TEXTURE_2D, texture.handle_);
    const int filter = texture.filter_ == Texture::Filter::Smooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_BGRA_EXT, texture.width_, texture.height_, 0, GL_BGRA_EXT, GL_UNSIGNED_BYTE,
                 texture.waiting_->Pixels().data());
    texture.waiting_ = nullptr;
  }
  return texture.context_ == gl::Context() ? texture.handle_ : 0;
}

}  // namespace engine
