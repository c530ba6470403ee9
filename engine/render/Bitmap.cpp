/*
 * Turns picture files in memory into RGBA pixels and back. ReadSurface brings what SDL_image reads
 * into one pixel format, and Decode copies that into a Bitmap; Png and Jpeg encode the pixels, and
 * Save chooses between them by the file's ending. Failures are logged and give an empty result.
 */
#include "engine/render/Bitmap.h"

#include <SDL_image.h>
#include <png.h>
#include <turbojpeg.h>

#include <fstream>

#include "engine/core/Log.h"
#include "engine/render/Surface.h"

namespace engine {

Surface ReadSurface(std::string_view file, std::string_view what) {
  // Its own lazy start isn't made for several threads.
  static const int ready = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
  (void)ready;
  // The 1 lets SDL_image close the reader, also when it fails.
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
  // Goes row by row, because a surface may pad its rows: pitch can be more than width * 4.
  for (int y = 0; y < image.height; ++y)
    std::memcpy(image.At(0, y), static_cast<uint8_t*>(surface->pixels) + size_t(y) * surface->pitch, image.width * 4);
  return image;
}

std::string Bitmap::Png() const {
  if (Empty()) return {};
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = uint32_t(width);
  image.height = uint32_t(height);
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;  // a little larger, and ready in a fraction of the time
  // The upper bound for this size, so one call is enough. It goes in as the room in size, which
  // comes back as the true length.
  std::string file(PNG_IMAGE_PNG_SIZE_MAX(image), 0);
  png_alloc_size_t size = file.size();
  if (!png_image_write_to_memory(&image, file.data(), &size, 0, pixels.data(), width * 4, nullptr)) {
    Log::Warning(std::string("A picture could not be encoded: ") + image.message);
    return {};
  }
  file.resize(size);
  return file;
}

std::string Bitmap::Jpeg(int quality) const {
  if (Empty()) return {};
  const std::unique_ptr<void, int (*)(tjhandle)> encoder(tjInitCompress(), tjDestroy);
  unsigned char* bytes = nullptr;
  unsigned long size = 0;
  const bool failed = tjCompress2(encoder.get(), pixels.data(), width, width * 4, height, TJPF_RGBA, &bytes, &size,
                                  TJSAMP_420, quality, 0) != 0;
  // The encoder allocates the bytes itself, and they have to go back through tjFree, also after a
  // failure. The returned string is a copy made before that.
  const std::unique_ptr<unsigned char, void (*)(unsigned char*)> owner(bytes, tjFree);
  if (!failed) return {reinterpret_cast<char*>(bytes), size};
  Log::Warning(std::string("A picture could not be encoded: ") + tjGetErrorStr2(encoder.get()));
  return {};
}

bool Bitmap::Save(const std::filesystem::path& file) const {
  const auto ending = file.extension();
  // Any other ending, or none, gives a PNG.
  const std::string bytes = ending == ".jpg" || ending == ".jpeg" ? Jpeg() : Png();
  if (bytes.empty()) return false;
  std::ofstream out(file, std::ios::binary);
  // Without the flush a full disk might show only when the stream closes, after success was
  // reported.
  if (out.write(bytes.data(), std::streamsize(bytes.size())).flush()) return true;
  Log::Warning("A picture could not be written to " + file.string());
  return false;
}

}  // namespace engine
