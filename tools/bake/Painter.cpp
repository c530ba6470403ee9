/*
 * Paints one sprite at a time: librsvg draws the SVG, with a stylesheet made for the sprite,
 * through cairo into the memory of an Image. Paint sets the order: picture, recolouring, badge,
 * shadow. So a badge keeps its own colours, yet throws a shadow together with the sprite. Between
 * calls a Painter keeps nothing but its folder, which is why threads can share one.
 */
#include "tools/bake/Painter.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <memory>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace bake {
namespace {

// Of the shorter side: on 200 x 100 pixels the badge is 46 pixels square.
constexpr double badgeShare = 0.46;

struct Release {
  void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
  void operator()(cairo_t* canvas) const { cairo_destroy(canvas); }
  void operator()(RsvgHandle* svg) const { g_object_unref(svg); }
  void operator()(GError* error) const { g_error_free(error); }
};
template <class T>
using Owned = std::unique_ptr<T, Release>;

std::string ReadFile(const std::filesystem::path& file) {
  std::ifstream stream(file, std::ios::binary);
  if (!stream) throw std::runtime_error(file.string() + " cannot be read");
  return {std::istreambuf_iterator<char>(stream), {}};
}

// Takes over the error, so it is freed on both ways out. The exception has copied the message by
// then.
void Check(bool isFine, GError* error) {
  Owned<GError> owned(error);
  if (!isFine) throw std::runtime_error(error ? error->message : "broken picture");
}

Owned<RsvgHandle> Load(const std::string& svg, const SpriteRecipe& sprite) {
  GError* error = nullptr;
  Owned<RsvgHandle> handle(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error));
  Check(handle != nullptr, error);
  std::string style;
  auto paint = [&](const std::string& part, const std::string& colour) {
    style += "." + part + "{fill:" + colour + ";stop-color:" + colour + "}";
  };
  // Palette first: between rules of equal weight CSS takes the last, so paint wins.
  for (auto& [part, colour] : sprite.palette) paint(part, colour);
  for (auto& [part, colour] : sprite.paint) {
    // Finds a part only where the attribute holds this name alone.
    if (svg.find("class=\"" + part + "\"") == std::string::npos) throw std::runtime_error("no part '" + part + "'");
    paint(part, colour);
  }
  constexpr int lastStage = 9;
  // At stage 2 this hides from3 to from9 as well as until0 and until1. So "from2" shows from stage
  // 2 on, and "until2" up to and including it.
  for (int stage = 0; stage <= lastStage; stage++) {
    if (stage == sprite.stage) continue;
    style += (stage > sprite.stage ? ".from" : ".until") + std::to_string(stage) + "{display:none}";
  }
  error = nullptr;
  Check(rsvg_handle_set_stylesheet(handle.get(), reinterpret_cast<const guint8*>(style.data()), style.size(), &error),
        error);
  return handle;
}

// The surface borrows the pixels, so the image must outlive it and keep its size. ARGB32 is laid
// out as Image is, premultiplied, so nothing is converted.
Owned<cairo_surface_t> SurfaceOf(Image& image) {
  return Owned<cairo_surface_t>(
      cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(image.pixels.data()), CAIRO_FORMAT_ARGB32,
                                          image.width, image.height, image.width * 4));
}

void Draw(RsvgHandle* svg, cairo_t* canvas, const RsvgRectangle& place) {
  GError* error = nullptr;
  Check(rsvg_handle_render_document(svg, canvas, &place, &error), error);
}

// Tint and hue are one matrix; it leaves alpha's share in each colour intact.
void Recolour(Image& image, const SpriteRecipe& sprite) {
  // "#ff8000" gives 1, 0.502 and 0, and leaves alpha at 1. Without a tint all four stay 1.
  double tint[4] = {1, 1, 1, 1};
  for (size_t i = 0; i * 2 + 1 < sprite.tint.size(); i++) {
    tint[i] = std::stoi(sprite.tint.substr(i * 2 + 1, 2), nullptr, 16) / 255.0;
  }
  double c = std::cos(sprite.hue * std::numbers::pi / 180), s = std::sin(sprite.hue * std::numbers::pi / 180);
  // SVG's hueRotate matrix. Each row adds up to 1 at any angle, so greys stay grey; at 0 degrees
  // it changes nothing.
  const double hue[3][3] = {
      {.213 + c * .787 - s * .213, .715 - c * .715 - s * .715, .072 - c * .072 + s * .928},
      {.213 - c * .213 + s * .143, .715 + c * .285 + s * .140, .072 - c * .072 - s * .283},
      {.213 - c * .213 - s * .787, .715 - c * .715 + s * .715, .072 + c * .928 + s * .072},
  };
  for (uint32_t& pixel : image.pixels) {
    double alpha = pixel >> 24, from[3] = {double(pixel >> 16 & 255), double(pixel >> 8 & 255), double(pixel & 255)};
    uint32_t result = uint32_t(std::lround(alpha * tint[3]));
    for (int i = 0; i < 3; i++) {
      // A premultiplied colour may not exceed its alpha.
      double value = std::clamp(hue[i][0] * from[0] + hue[i][1] * from[1] + hue[i][2] * from[2], 0.0, alpha);
      // The tint's alpha scales the colours too: opaque white with a tint alpha of 128 / 255
      // becomes 128 in all four channels.
      result = result << 8 | uint32_t(std::lround(value * tint[i] * tint[3]));
    }
    pixel = result;
  }
}

// Many faint copies in a small ring make a soft edge.
Image WithShadow(Image& image, double reach) {
  constexpr int copies = 16;
  // No larger than the image, so a shadow beyond its edges is cut off.
  Image result(image.width, image.height);
  auto target = SurfaceOf(result), source = SurfaceOf(image);
  Owned<cairo_t> canvas(cairo_create(target.get()));
  // Where all 16 copies of an opaque picture overlap, they cover about 1 - 0.96^16 = 0.48.
  cairo_set_source_rgba(canvas.get(), .35, .18, .08, .04);
  for (int i = 0; i < copies; i++) {
    // With a reach of 10 the copies lie 3.5 and 7 pixels by turns around a point 10 pixels down.
    double angle = 2 * std::numbers::pi * i / copies, distance = reach * (i % 2 ? .7 : .35);
    cairo_mask_surface(canvas.get(), source.get(), distance * std::cos(angle), reach + distance * std::sin(angle));
  }
  cairo_set_source_surface(canvas.get(), source.get(), 0, 0);
  cairo_paint(canvas.get());
  return result;
}

}  // namespace

std::filesystem::path Painter::FileOf(const std::string& source) const {
  if (!source.ends_with(".svg")) return {};
  // Refuses ".." anywhere, even inside a name such as "a..b.svg".
  if (source.find("..") != std::string::npos || source.starts_with('/')) {
    throw std::runtime_error("'" + source + "' lies outside our pictures");
  }
  return pictures_ / source;
}

std::string Painter::SvgOf(const std::string& source, const SpriteRecipe& sprite) const {
  if (auto file = FileOf(source); !file.empty()) return ReadFile(file);
  if (source == "box" || source == "circle") {
    std::ostringstream svg;
    // The viewBox is the sprite's size, so the radius counts in canvas units. White takes on a
    // tint's colour unchanged.
    svg << "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 " << sprite.width << " " << sprite.height
        << "\"><rect width=\"100%\" height=\"100%\" fill=\"#fff\" rx=\""
        << (source == "circle" ? sprite.width / 2 : sprite.radius) << "\" ry=\""
        << (source == "circle" ? sprite.height / 2 : sprite.radius) << "\"/></svg>";
    return svg.str();
  }
  throw std::runtime_error("'" + source + "' is neither an .svg file nor 'box' or 'circle'");
}

Image Painter::Paint(const SpriteRecipe& sprite, double scale) const {
  auto svg = Load(SvgOf(sprite.source, sprite), sprite);
  double width = sprite.width, height = sprite.height;
  if (width <= 0) {
    gboolean hasWidth, hasHeight, hasBox;
    RsvgLength unused;
    RsvgRectangle box{};
    rsvg_handle_get_intrinsic_dimensions(svg.get(), &hasWidth, &unused, &hasHeight, &unused, &hasBox, &box);
    if (!hasBox) throw std::runtime_error(sprite.source + " has no viewBox");
    width = box.width, height = box.height;
  }
  width = std::max(1.0, std::round(width * scale)), height = std::max(1.0, std::round(height * scale));
  if (width > 4096 || height > 4096) throw std::runtime_error("the sprite is too large");

  Image image{int(width), int(height)};
  {
    auto surface = SurfaceOf(image);
    Owned<cairo_t> canvas(cairo_create(surface.get()));
    // Cairo applies the last call first: the picture, centred on the origin, is mirrored, then
    // turned, then moved to the middle. The image keeps its unturned size, so corners that turn
    // out of it are cut off.
    cairo_translate(canvas.get(), width / 2, height / 2);
    cairo_rotate(canvas.get(), sprite.turn * std::numbers::pi / 180);
    if (sprite.flip) cairo_scale(canvas.get(), -1, 1);
    Draw(svg.get(), canvas.get(), {-width / 2, -height / 2, width, height});
  }
  if (!sprite.tint.empty() || sprite.hue != 0) Recolour(image, sprite);
  if (!sprite.badge.empty()) {
    // The empty recipe means stage 0 and none of the sprite's paint or palette.
    auto badge = Load(SvgOf(sprite.badge, sprite), {});
    auto surface = SurfaceOf(image);
    Owned<cairo_t> canvas(cairo_create(surface.get()));
    double size = std::min(width, height) * badgeShare;
    Draw(badge.get(), canvas.get(), {width - size, height - size, size, size});
  }
  return sprite.shadow > 0 ? WithShadow(image, sprite.shadow * scale) : image;
}

}  // namespace bake
