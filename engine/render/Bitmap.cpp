#include "engine/render/Bitmap.h"

#include <SDL_image.h>

#include <fstream>

#include "engine/core/Log.h"
#include "engine/render/Surface.h"

namespace engine {
namespace {

struct Output {
  std::string bytes;
  size_t at = 0;
};
Output& Of(SDL_RWops* stream) { return *static_cast<Output*>(stream->hidden.unknown.data1); }

template <class Write>
std::string Encode(const Bitmap& image, Write write) {
  if (image.Empty()) return {};
  Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(image.pixels.data()), image.width,
                                                     image.height, 32, image.width * 4, SDL_PIXELFORMAT_RGBA32));
  Output output;
  SDL_RWops* stream = SDL_AllocRW();
  if (!surface || !stream) return {};
  stream->type = SDL_RWOPS_UNKNOWN;
  stream->hidden.unknown.data1 = &output;
  stream->size = [](SDL_RWops* s) { return Sint64(Of(s).bytes.size()); };
  stream->seek = [](SDL_RWops* s, Sint64 offset, int whence) {
    Output& out = Of(s);
    size_t base = whence == RW_SEEK_SET ? 0 : whence == RW_SEEK_CUR ? out.at : out.bytes.size();
    return Sint64(out.at = base + offset);
  };
  stream->read = [](SDL_RWops*, void*, size_t, size_t) { return size_t(0); };
  stream->write = [](SDL_RWops* s, const void* data, size_t size, size_t count) {
    Output& out = Of(s);
    if (out.bytes.size() < out.at + size * count) out.bytes.resize(out.at + size * count);
    std::memcpy(out.bytes.data() + out.at, data, size * count);
    out.at += size * count;
    return count;
  };
  stream->close = [](SDL_RWops* s) { return SDL_FreeRW(s), 0; };
  if (write(surface.get(), stream) == 0) return std::move(output.bytes);
  Log::Warning(std::string("A picture could not be encoded: ") + SDL_GetError());
  return {};
}

}  // namespace

Surface ReadSurface(std::string_view file, std::string_view what) {
  // Its own lazy start isn't made for several threads.
  static const int ready = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
  (void)ready;
  Surface surface(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1));
  if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
    surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
  if (!surface) Log::Warning("No readable picture: " + std::string(what));
  return surface;
}

Bitmap Bitmap::Decode(std::string_view file, std::string_view what) {
  const Surface surface = ReadSurface(file, what);
  if (!surface) return {};
  Bitmap image(surface->w, surface->h);
  for (int y = 0; y < image.height; ++y)
    std::memcpy(image.At(0, y), static_cast<uint8_t*>(surface->pixels) + size_t(y) * surface->pitch, image.width * 4);
  return image;
}

std::string Bitmap::Png() const {
  return Encode(*this, [](SDL_Surface* surface, SDL_RWops* stream) { return IMG_SavePNG_RW(surface, stream, 1); });
}

std::string Bitmap::Jpeg(int quality) const {
  return Encode(*this, [quality](SDL_Surface* surface, SDL_RWops* stream) {
    return IMG_SaveJPG_RW(surface, stream, 1, quality);
  });
}

bool Bitmap::Save(const std::filesystem::path& file) const {
  const auto ending = file.extension();
  const std::string bytes = ending == ".jpg" || ending == ".jpeg" ? Jpeg() : Png();
  if (bytes.empty()) return false;
  std::ofstream out(file, std::ios::binary);
  if (out.write(bytes.data(), std::streamsize(bytes.size())).flush()) return true;
  Log::Warning("A picture could not be written to " + file.string());
  return false;
}

}  // namespace engine
