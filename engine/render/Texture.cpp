/*
 * Holds pictures as packed files, unpacks them on other threads and hands them to OpenGL when they
 * are drawn. Prepare starts the unpacking, Handle waits for it and uploads the result, and Pack
 * goes back to the file alone. Expect is to be called for each painting: it prepares the textures
 * named and packs those unseen for longest while the total is above the budget. HandOverNext
 * uploads finished ones ahead of need. Pixels lie bottom row first, in blue, green, red, alpha
 * order, with colours multiplied by alpha. The list and the counters have no lock; the other
 * threads touch only the file's bytes and their own pixels.
 */
#include "engine/render/Texture.h"

#include <libdeflate.h>

#include <algorithm>
#include <cmath>
#include <future>
#include <numeric>
#include <vector>

#include "engine/core/Log.h"
#include "engine/render/Gl.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Surface.h"
#include "engine/render/TextureAccess.h"

namespace engine {
namespace {

// Blue, green, red, alpha is the one order for which the software driver has fast code. New memory costs dearly on some
// machines, so a picture is turned round where it lies.
uint32_t ForDriver(uint32_t rgba) {
  const uint32_t alpha = rgba >> 24;
  // Multiplies by alpha / 255 and rounds, without a division: channel 200 at alpha 128 gives 25600
  // * 257 + 32896, shifted down to 100. At 255 a channel keeps its value.
  const auto part = [alpha](uint32_t channel) { return ((channel & 255) * alpha * 257 + 32896) >> 16; };
  return part(rgba >> 16) | part(rgba >> 8) << 8 | part(rgba) << 16 | alpha << 24;
}

// Swaps the rows from top to bottom as it converts, since OpenGL takes the lowest row first. To be
// run once for each picture: a second run would multiply by alpha again.
void TurnForDriver(uint32_t* pixels, int width, int height) {
  // Rounded up so that the middle row of an odd height is converted too. There both pointers are
  // equal, and reading both pixels before writing converts each just once.
  for (int y = 0; y < (height + 1) / 2; ++y) {
    uint32_t *upper = pixels + size_t(y) * width, *lower = pixels + size_t(height - 1 - y) * width;
    for (int x = 0; x < width; ++x) {
      const uint32_t first = ForDriver(upper[x]), second = ForDriver(lower[x]);
      upper[x] = second;
      lower[x] = first;
    }
  }
}

Pixels PixelsOf(Bitmap image) {
  const auto shared = std::make_shared<Bitmap>(std::move(image));
  // Points at the pixels but shares ownership of the whole bitmap, which lives as long as they are
  // in use.
  Pixels pixels(shared, reinterpret_cast<uint32_t*>(shared->pixels.data()));
  TurnForDriver(pixels.get(), shared->width, shared->height);
  return pixels;
}

Pixels PixelsOf(Surface surface) {
  if (!surface) return nullptr;
  const std::shared_ptr<SDL_Surface> shared(std::move(surface));
  // The rows must lie without gaps, four bytes to a pixel.
  Pixels pixels(shared, static_cast<uint32_t*>(shared->pixels));
  TurnForDriver(pixels.get(), shared->w, shared->h);
  return pixels;
}

uint64_t NextStamp() {
  static uint64_t last = 0;
  return ++last;
}

// Reads four bytes, highest first, as PNG stores its numbers. They must lie inside the file.
uint32_t PngNumber(const std::string& file, size_t at) {
  uint32_t value = 0;
  for (int i = 0; i < 4; ++i) value = value << 8 | uint8_t(file[at + i]);
  return value;
}

// Width and height stand at a fixed place in a PNG file, so that its pixels can be unpacked while the game goes on.
bool PngSize(const std::string& file, int& width, int& height) {
  // 33 bytes are the signature (8) and the whole IHDR chunk (25), so the reads at fixed places
  // here and in ReadPlainPng stay inside the file.
  if (file.size() < 33 || file.compare(0, 8, "\x89PNG\r\n\x1a\n") != 0 || file.compare(12, 4, "IHDR") != 0)
    return false;
  // A size of 0 wraps round to a huge number, so one comparison admits just 1 to 16384.
  if (PngNumber(file, 16) - 1 >= 16384 || PngNumber(file, 20) - 1 >= 16384) return false;
  width = int(PngNumber(file, 16));
  height = int(PngNumber(file, 20));
  return true;
}

// A PNG file whose rows are stored as they are, such as an atlas's page: that needs a fifth of the time that SDL's
// reader takes. None if it is another kind, or damaged.
Pixels ReadPlainPng(const std::string& file, int width, int height) {
  // The length is given because the string holds zero bytes. The last three are the usual
  // compression and filter methods and no interlacing.
  constexpr std::string_view plain("\x08\x06\0\0\0", 5);  // eight bits each for red, green, blue and alpha
  if (file.compare(24, plain.size(), plain) != 0) return nullptr;
  std::string packed;
  // A chunk is its length, its type, the data and a checksum, 12 bytes besides the data: IHDR at 8
  // with 13 bytes leads to 33. The pixel stream may be spread over several IDAT chunks, so these
  // are joined first.
  for (size_t chunk = 8; chunk + 12 <= file.size(); chunk += 12 + size_t(PngNumber(file, chunk))) {
    if (file.compare(chunk + 4, 4, "IDAT") == 0) packed.append(file, chunk + 8, PngNumber(file, chunk));
  }
  const size_t row = size_t(width) * 4, size = (row + 1) * height;  // a row begins with the number of its filter
  const Pixels pixels(static_cast<uint32_t*>(std::malloc(size)), std::free);
  const std::unique_ptr<libdeflate_decompressor, void (*)(libdeflate_decompressor*)> reader(
      libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
  if (!pixels || !reader) throw std::bad_alloc();
  const auto bytes = reinterpret_cast<uint8_t*>(pixels.get());
  // With no place to report a length, libdeflate succeeds only if the stream fills exactly `size`
  // bytes.
  if (libdeflate_zlib_decompress(reader.get(), packed.data(), packed.size(), bytes, size, nullptr) !=
      LIBDEFLATE_SUCCESS)
    return nullptr;
  // Closes the gaps left by the filter bytes within the same memory. Going upwards, a row lands at
  // or before its old place and leaves the later ones untouched. A row with a filter ends the
  // attempt, and Prepare turns to the slower reader.
  for (int y = 0; y < height; ++y) {
    const uint8_t* stored = bytes + y * (row + 1);
    if (*stored != 0) return nullptr;
    std::memmove(bytes + y * row, stored + 1, row);
  }
  TurnForDriver(pixels.get(), width, height);
  return pixels;
}

// The distance between the samples of a texture's outline, both across and down.
constexpr int OutlineStep = 8;  // pixels

// Enough for home and board together, so that going back and forth between them unpacks nothing.
constexpr size_t BudgetBytes = 72 << 20;

// Those with a file that take more memory than that. Never destroyed: textures on the assets' shelves outlive statics.
std::vector<Texture*>& unpacked = *new std::vector<Texture*>;
// Counts the calls of Expect; `seen_` holds its value from a texture's last use.
uint64_t paintings = 0;

}  // namespace

// Shared with the unpacking thread, which keeps the bytes alive even if the texture lets go of
// them.
struct Texture::File {
  std::string bytes, name;
};

// Pixels on their way to the driver, dropped once uploaded. Dropping it during unpacking waits for
// the thread, as the futures of std::async do.
struct Texture::Waiting {
  Pixels pixels;  // none: whatever the driver puts there
  std::future<Pixels> unpacking;

  // Blocks until the unpacking is done. The future gives its result once; later calls return the
  // pixels kept here.
  const Pixels& Ready() {
    if (unpacking.valid()) pixels = unpacking.get();
    return pixels;
  }
};

Texture::Texture(int width, int height, Filter filter)
    : width_(width), height_(height), filter_(filter), stamp_(NextStamp()) {}

Texture::~Texture() {
  // The list holds plain pointers, so the texture must leave it before it is gone.
  if (file_) std::erase(unpacked, this);
  // A handle has meaning only in the context that made it; in another the same number may be a
  // different texture.
  if (handle_ && context_ == gl::Context()) glDeleteTextures(1, &handle_);
}

// Has no file to go back to, so it stays out of the budget and is not packed.
std::shared_ptr<Texture> Texture::From(Bitmap image, Filter filter) {
  if (image.Empty()) return nullptr;
  std::shared_ptr<Texture> texture(new Texture(image.width, image.height, filter));
  texture->waiting_ = std::make_unique<Waiting>(PixelsOf(std::move(image)));
  return texture;
}

std::shared_ptr<Texture> Texture::Load(std::string file, const std::string& what, Filter filter) {
  int width, height;
  // A PNG needs just its size now. Other pictures are unpacked at once and keep no file.
  if (!PngSize(file, width, height)) {
    Surface surface = ReadSurface(file, what);
    if (!surface) return nullptr;
    std::shared_ptr<Texture> texture(new Texture(surface->w, surface->h, filter));
    texture->waiting_ = std::make_unique<Waiting>(PixelsOf(std::move(surface)));
    return texture;
  }
  std::shared_ptr<Texture> texture(new Texture(width, height, filter));
  texture->file_ = std::make_shared<File>(std::move(file), what);
  return texture;
}

void Texture::Prepare() {
  // Noted even if nothing is left to do, because this protects the texture from being packed
  // during the present painting.
  seen_ = paintings;
  if (!file_ || waiting_ || handle_) return;
  waiting_ = std::make_unique<Waiting>();
  // Takes copies and the shared file instead of `this`. If both readers fail, the picture becomes
  // transparent.
  waiting_->unpacking = std::async(std::launch::async, [file = file_, width = width_, height = height_] {
    Pixels pixels = ReadPlainPng(file->bytes, width, height);
    if (!pixels) pixels = PixelsOf(ReadSurface(file->bytes, file->name));
    return pixels ? pixels : BlankPixels(width, height);
  });
  unpacked.push_back(this);
}

// `waiting_` must be there. Handle calls this before it gives up the pixels, so a file's texture
// that has been uploaded already has its outline, and Pack leaves that in place.
void Texture::TraceOutline() {
  if (!file_ || !outline_.empty()) return;
  const uint32_t* pixels = waiting_->Ready().get();
  for (int y = 0; y < height_; y += OutlineStep) {
    for (int x = 0; x < width_; x += OutlineStep) outline_.push_back(pixels[size_t(y) * width_ + x] >> 24 >= 128);
  }
}

bool Texture::IsSolidAt(Vec2 point) {
  // Without a file no outline is kept, and the whole picture counts as solid.
  if (!file_) return true;
  if (outline_.empty()) {
    Prepare();
    TraceOutline();
  }
  const auto nearest = [](float part, int length) {
    // The point is a share of the picture. At a length of 100 there are samples 0 to 12, and 0.5
    // gives 50 / 8, rounded to 6.
    return std::clamp(int(std::lround(part * float(length) / OutlineStep)), 0, (length - 1) / OutlineStep);
  };
  const int columns = (width_ + OutlineStep - 1) / OutlineStep;
  return outline_[size_t(nearest(point.y, height_)) * columns + nearest(point.x, width_)];
}

void Texture::Update(int x, int y, const Bitmap& part) {
  if (part.Empty() || x < 0 || y < 0 || x + part.width > width_ || y + part.height > height_) {
    if (!part.Empty()) Log::Warning("A texture's new part lies outside of it");
    return;
  }
  // Rows are stored from the bottom: at height 100 a part 20 high at y 10 starts at row 70. The
  // bitmap is copied for the conversion, so the caller's stays as it is.
  TextureAccess::Replace(*this, x, height_ - y - part.height, part.width, part.height, PixelsOf(part).get(),
                         part.width);
}

Pixels BlankPixels(int width, int height) {
  return {static_cast<uint32_t*>(std::calloc(size_t(width) * height, 4)), std::free};
}

void TextureAccess::Touch(Texture& texture) { texture.stamp_ = NextStamp(); }

std::shared_ptr<Texture> TextureAccess::Unfilled(int width, int height) {
  std::shared_ptr<Texture> texture(new Texture(width, height, Texture::Filter::Smooth));
  // Ready then returns null, and OpenGL reserves the memory without filling it.
  texture->waiting_ = std::make_unique<Texture::Waiting>();
  return texture;
}

void TextureAccess::Replace(Texture& texture, int x, int y, int width, int height, const uint32_t* pixels,
                            int rowLength) {
  Touch(texture);
  // Must come before the file is let go, or the rest of the picture around the new part would be
  // lost.
  texture.Prepare();
  if (std::exchange(texture.file_, nullptr)) std::erase(unpacked, &texture);  // it is no longer what its file holds
  if (texture.waiting_ && !gl::Context()) {
    Pixels& all = texture.waiting_->pixels;
    // Ready stores its result in the same `pixels` that `all` refers to. If there are none, the
    // part goes into a transparent picture.
    if (!texture.waiting_->Ready()) all = BlankPixels(texture.width_, texture.height_);
    for (int row = 0; row < height; ++row)
      std::copy_n(pixels + size_t(row) * rowLength, width, all.get() + size_t(y + row) * texture.width_ + x);
  } else if (Handle(texture)) {
    glBindTexture(GL_TEXTURE_2D, texture.handle_);
    // Lets the part be cut from a wider picture. The setting holds for the whole context, so it is
    // put back to 0 for other uploads.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, rowLength);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_BGRA_EXT, GL_UNSIGNED_BYTE, pixels);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
  }
}

unsigned TextureAccess::Handle(Texture& texture) {
  // Brings a packed texture back, in which case the upload below waits for its pixels.
  texture.Prepare();
  if (texture.waiting_ && gl::Context()) {
    texture.TraceOutline();
    texture.context_ = gl::Context();
    glGenTextures(1, &texture.handle_);
    glBindTexture(GL_TEXTURE_2D, texture.handle_);
    const int filter = texture.filter_ == Texture::Filter::Smooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_BGRA_EXT, texture.width_, texture.height_, 0, GL_BGRA_EXT, GL_UNSIGNED_BYTE,
                 texture.waiting_->Ready().get());
    texture.waiting_ = nullptr;
  }
  // 0 if there is no texture for the current context.
  return texture.context_ == gl::Context() ? texture.handle_ : 0;
}

// A texture of 1024 by 1024 takes 4 MiB, and its half-sized copy 1 MiB more, together with any
// smaller copy of that.
size_t TextureAccess::Bytes(const Texture* texture) {
  return size_t(texture->width_) * texture->height_ * 4 + (texture->half_ ? Bytes(texture->half_->Picture().get()) : 0);
}

// Meant for textures with a file, from which Prepare can start again. The outline stays, so
// IsSolidAt needs no new unpacking.
void TextureAccess::Pack(Texture& texture) {
  if (texture.handle_ && texture.context_ == gl::Context()) glDeleteTextures(1, &texture.handle_);
  texture.handle_ = texture.context_ = 0;
  texture.waiting_ = nullptr;
  texture.half_ = nullptr;
  texture.halfStamp_ = 0;
  std::erase(unpacked, &texture);
}

void TextureAccess::Expect(std::span<const std::shared_ptr<Texture>> textures) {
  // Raised first, so that the textures prepared below carry this painting's number.
  ++paintings;
  for (const auto& texture : textures) {
    if (texture) texture->Prepare();
  }
  size_t bytes = std::transform_reduce(unpacked.begin(), unpacked.end(), size_t{0}, std::plus{}, Bytes);
  while (bytes > BudgetBytes) {
    Texture* oldest = *std::ranges::min_element(unpacked, {}, &Texture::seen_);
    // Even the oldest is needed now, so the budget is exceeded rather than a picture packed that
    // is about to be drawn.
    if (oldest->seen_ == paintings) return;
    // Counted before packing, which drops the half-sized copy that is part of the sum.
    bytes -= Bytes(oldest);
    Pack(*oldest);
  }
}

// Uploads at most one texture a call, which spreads the cost over several. Those still unpacking
// are passed over without waiting.
void TextureAccess::HandOverNext() {
  for (Texture* texture : unpacked) {
    if (!texture->waiting_) continue;
    const auto& unpacking = texture->waiting_->unpacking;
    if (unpacking.valid() && unpacking.wait_for(std::chrono::seconds(0)) != std::future_status::ready) continue;
    Handle(*texture);
    return;
  }
}

unsigned TextureAccess::Handle(Texture& texture, float pixelsOnOne) {
  // `pixelsOnOne` tells how many picture pixels fall on one drawn pixel. Linear filtering blends
  // just two by two, so stronger shrinking goes through halved copies: 5 becomes 2.5, then 1.25,
  // and the quarter-sized copy is used.
  if (pixelsOnOne < 1.8f || texture.filter_ == Texture::Filter::Sharp || !Handle(texture)) return Handle(texture);
  // Redone only after the picture has changed. Stamps start at 1, so a `halfStamp_` of 0 forces
  // the copy to be made.
  if (texture.halfStamp_ != texture.stamp_) {
    if (!texture.half_)
      texture.half_ = std::make_unique<RenderTarget>((texture.width_ + 1) / 2, (texture.height_ + 1) / 2);
    texture.half_->Fill(texture);
    texture.halfStamp_ = texture.stamp_;
  }
  return Handle(*texture.half_->Picture(), pixelsOnOne / 2);
}

}  // namespace engine
