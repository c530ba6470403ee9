#include "engine/render/Painter.h"

#include "engine/render/Clip.h"
#include "engine/render/DrawingTime.h"
#include "engine/render/Gl.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/TextData.h"
#include "engine/render/TextureAccess.h"

namespace engine {
namespace {

constexpr int tileSize = 64;  // the software driver's own
// The software driver's fast code takes only rectangles, and looks for them only in draws that it needn't split.
constexpr uint32_t quadsAtOnce = 170;
// One turned picture makes it slow for all else on the same tile. Between flushes, tiles are begun anew; each flush
// costs as much as so many slow pixels.
constexpr float worthFlushing = 100000;

uint64_t Mix(uint64_t a, uint64_t b) {
  const auto product = static_cast<unsigned __int128>(a ^ 0x9e3779b97f4a7c15u) * (b ^ 0xe7037ed1a0b428dbu);
  return uint64_t(product) ^ uint64_t(product >> 64);
}

uint64_t MixBytes(uint64_t seed, const void* data, size_t size) {
  const char* at = static_cast<const char*>(data);
  uint64_t word;
  for (; size >= 8; size -= 8, at += 8) {
    std::memcpy(&word, at, 8);
    seed = Mix(seed, word);
  }
  word = size;
  std::memcpy(&word, at, size);
  return Mix(seed, word);
}

// For structures of nothing but floats: padding would make equal things differ.
template <class T>
uint64_t MixFloats(uint64_t seed, const T& value) {
  static_assert(alignof(T) == alignof(float));
  return MixBytes(seed, &value, sizeof(value));
}

Look LookOf(Material::Kind kind) {
  switch (kind) {
    case Material::Grey:
      return Look::Grey;
    case Material::ColorAdjust:
      return Look::ColorAdjust;
    case Material::Tint:
      return Look::Tint;
    case Material::WebLock:
      return Look::WebLock;
    case Material::SoftHole:
      return Look::SoftHole;
    default:
      return Look::TintedPicture;
  }
}

// How many of the picture's pixels fall on one of the target's, along the side where they are fewer: a flat shadow of a
// round light would else show what lies beside that in its atlas.
float Shrinking(const Vertex* quad, const Texture& texture) {
  const Vec2 size{float(texture.Width()), float(texture.Height())};
  const auto side = [size](const Vertex& a, const Vertex& b) {
    const float length = (b.position - a.position).Length();
    return length > 0 ? ((b.uv - a.uv) * size).Length() / length : 0;
  };
  return std::min(side(quad[0], quad[1]), side(quad[1], quad[2]));
}

Rect BoundsOf(std::span<const Vertex, 4> quad) {
  Vec2 low = quad[0].position, high = low;
  for (const Vertex& corner : quad.subspan<1>()) {
    low = {std::min(low.x, corner.position.x), std::min(low.y, corner.position.y)};
    high = {std::max(high.x, corner.position.x), std::max(high.y, corner.position.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

bool Upright(std::span<const Vertex> quads) {
  for (size_t i = 0; i + 3 < quads.size(); i += 4) {
    const Vec2 a = quads[i].position, b = quads[i + 1].position, c = quads[i + 2].position, d = quads[i + 3].position;
    if (!(a.y == b.y && b.x == c.x && c.y == d.y && d.x == a.x) &&
        !(a.x == b.x && b.y == c.y && c.x == d.x && d.y == a.y))
      return false;
  }
  return true;
}

float AreaOf(std::span<const Vertex> quads) {
  float area = 0;
  for (size_t i = 0; i + 3 < quads.size(); i += 4) {
    const Vec2 across = quads[i + 2].position - quads[i].position,
               other = quads[i + 3].position - quads[i + 1].position;
    area += std::abs(across.x * other.y - across.y * other.x) / 2;
  }
  return area;
}

// Letters of a growing or shrinking text come in few sizes, or each frame of a window's opening would draw them anew.
float LetterScale(float scale, float rest) {
  if (std::abs(scale / rest - 1) < 0.01f) return scale;
  float step = rest;
  while (step * 1.15f < scale && step < rest * 8) step *= 1.41421356f;
  while (step > scale * 1.3f && step > rest / 8) step /= 1.41421356f;
  return step;
}

}  // namespace

Painter::Painter() = default;

Painter::~Painter() {
  if (!context_ || context_ != gl::Context()) return;
  glDeleteBuffers(1, &vertexBuffer_);
  glDeleteBuffers(1, &indexBuffer_);
}

Painter::Tiles Painter::TilesOf(const Rect& area) const {
  const auto tile = [](float at, int count) { return std::clamp(int(std::floor(at / tileSize)), 0, count - 1); };
  return {tile(area.x, columns_), tile(area.y, rows_), tile(std::ceil(area.Right()) - 1, columns_),
          tile(std::ceil(area.Top()) - 1, rows_)};
}

// What an item looks like, but for its quads.
uint64_t Painter::Mark(const DrawList& list, const Item& item) const {
  const Material& material = list.materials_[item.material];
  uint64_t mark = MixFloats(Mix(material.GetKind(), item.text > 0), item.clip);
  if (item.material) mark = MixFloats(mark, material.Values());
  if (item.text) {
    const DrawList::Text& text = list.texts_[item.text];
    mark = Mix(mark, TextAccess::Of(text.layout)->stamp);
    mark = MixFloats(MixFloats(mark, text.place), text.tint);
    return Mix(mark, uint64_t(text.letters));
  }
  return item.texture ? Mix(mark, TextureAccess::Stamp(*list.textures_[item.texture])) : mark;
}

// Notes what an item shows on this part of the canvas.
void Painter::MarkTiles(const Rect& area, int index, uint64_t mark) {
  const Rect bounds = OnTarget(area);
  if (bounds.Empty() || !bounds.Overlaps({0, 0, float(width_), float(height_)})) return;
  const Tiles tiles = TilesOf(bounds);
  for (int y = tiles.low; y <= tiles.top; ++y)
    for (int x = tiles.left; x <= tiles.right; ++x) {
      const size_t tile = size_t(y) * columns_ + x;
      if (ground_[tile] <= index) marks_[tile] = Mix(marks_[tile], mark);
    }
}

bool Painter::FindChanges(const DrawList& list, Seen* seen, bool clear) {
  const size_t count = size_t(columns_) * rows_;
  marks_.assign(count, clear);
  ground_.assign(count, -1);
  changed_.assign(count, 0);

  const int items = int(list.items_.size());
  for (int i = 0; i < items; ++i) {
    if (list.items_[i].opaque.Empty()) continue;
    const Rect hides = OnTarget(list.items_[i].opaque);
    // A tile at the picture's edge ends there.
    const auto end = [](float at, int size, int count) {
      return at >= float(size) - 0.01f ? count : int(std::floor(at + 0.01f)) / tileSize;
    };
    const int right = end(hides.Right(), width_, columns_), top = end(hides.Top(), height_, rows_);
    const int left = std::max(0, int(std::ceil((hides.x - 0.01f) / tileSize)));
    for (int y = std::max(0, int(std::ceil((hides.y - 0.01f) / tileSize))); y < top; ++y)
      for (int x = left; x < right; ++x) ground_[size_t(y) * columns_ + x] = i;
  }
  for (int i = 0; i < items; ++i) {
    const Item& item = list.items_[i];
    const uint64_t mark = Mark(list, item);
    if (item.text) MarkTiles(item.bounds, i, mark);
    // Each quad by itself: snow is one item as wide as the sky, and most of its tiles hold no flake.
    for (uint32_t first = item.firstVertex; first + 3 < item.firstVertex + item.vertexCount; first += 4) {
      const std::span<const Vertex, 4> quad(&list.vertices_[first], 4);
      MarkTiles(BoundsOf(quad).Cut(item.clip), i, MixBytes(mark, quad.data(), quad.size_bytes()));
    }
  }
  int changes = 0;
  const bool all = !seen || seen->size() != count;
  for (size_t i = 0; i < count; ++i) changes += changed_[i] = all || (*seen)[i] != marks_[i];
  if (seen) *seen = marks_;
  effort_ = {0, 0, changes, int(count)};
  return changes > 0;
}

void Painter::MergeChanges() {
  areas_.clear();
  std::vector<uint8_t> left = changed_;
  for (int y = 0; y < rows_; ++y)
    for (int x = 0; x < columns_; ++x) {
      if (!left[size_t(y) * columns_ + x]) continue;
      int right = x, top = y;
      while (right + 1 < columns_ && left[size_t(y) * columns_ + right + 1]) ++right;
      const auto rowIsFull = [&](int row) {
        const auto begin = left.begin() + ptrdiff_t(row) * columns_ + x;
        return std::all_of(begin, begin + (right - x + 1), [](uint8_t changed) { return changed != 0; });
      };
      while (top + 1 < rows_ && rowIsFull(top + 1)) ++top;
      for (int row = y; row <= top; ++row) std::fill_n(left.begin() + ptrdiff_t(row) * columns_ + x, right - x + 1, 0);
      const float endX = std::min(float(right + 1) * tileSize, float(width_)),
                  endY = std::min(float(top + 1) * tileSize, float(height_));
      areas_.push_back(
          {float(x) * tileSize, float(y) * tileSize, endX - float(x) * tileSize, endY - float(y) * tileSize});
    }
}

Painter::Batch& Painter::BatchFor(const Rect& bounds, unsigned texture, Look look, bool solid, bool quick,
                                  uint32_t material) {
  // Joins the earliest batch of its kind that leaves it above all that it covers.
  const Tiles tiles = TilesOf(bounds);
  int index = 0;
  for (int y = tiles.low; y <= tiles.top; ++y)
    for (int x = tiles.left; x <= tiles.right; ++x)
      for (const Drawn& drawn : drawn_[size_t(y) * columns_ + x])
        if (drawn.batch > index && drawn.bounds.Overlaps(bounds)) index = drawn.batch;
  const uint64_t key = uint64_t(texture) << 32 | uint64_t(material) << 8 | uint64_t(look) << 2 | quick << 1 | solid;
  while (index < int(batchCount_) && batches_[index].key != key) ++index;
  if (index == int(batchCount_)) {
    ++batchCount_;
    if (batches_.size() < batchCount_) batches_.emplace_back();
    Batch& batch = batches_[index];
    batch.key = key, batch.texture = texture, batch.look = look, batch.solid = solid, batch.quick = quick;
    batch.material = material;
    batch.vertices.clear();
  }
  for (int y = tiles.low; y <= tiles.top; ++y)
    for (int x = tiles.left; x <= tiles.right; ++x) drawn_[size_t(y) * columns_ + x].push_back({bounds, index});
  return batches_[index];
}

void Painter::AddQuads(const Item& item, int index, unsigned texture, Look look, bool solid,
                       std::span<const Vertex> vertices) {
  if (vertices.empty()) return;
  const Rect bounds = OnTarget(item.bounds), clip = OnTarget(item.clip);
  cut_.clear();
  for (const Rect& area : areas_) {
    if (!area.Overlaps(bounds)) continue;
    const Tiles tiles = TilesOf(area.Cut(bounds));
    bool shows = false;
    for (int y = tiles.low; y <= tiles.top && !shows; ++y)
      for (int x = tiles.left; x <= tiles.right && !shows; ++x) shows = ground_[size_t(y) * columns_ + x] <= index;
    if (!shows) continue;
    const Rect inside = area.Cut(clip);
    for (size_t i = 0; i + 3 < vertices.size(); i += 4)
      ClipQuad(std::span<const Vertex, 4>(&vertices[i], 4), inside, cut_);
  }
  if (cut_.empty()) return;
  const bool quick = look <= Look::Flat && Upright(cut_);
  // Letters are moved to whole pixels, which may lead them a little outside.
  const Rect covered = item.text ? Rect{bounds.x - 1, bounds.y - 1, bounds.width + 2, bounds.height + 2} : bounds;
  Batch& batch = BatchFor(covered, texture, look, solid, quick, item.material);
  batch.vertices.insert(batch.vertices.end(), cut_.begin(), cut_.end());
}

void Painter::AddShape(const DrawList& list, const Item& item, int index) {
  moved_.assign(list.vertices_.begin() + item.firstVertex,
                list.vertices_.begin() + item.firstVertex + item.vertexCount);
  bool white = true;
  for (Vertex& vertex : moved_) {
    vertex.position = vertex.position * scale_ + shift_;
    white &= vertex.color == 0xffffffff;
  }
  unsigned texture = 0;
  if (item.texture) {
    Texture& picture = *list.textures_[item.texture];
    texture = TextureAccess::Handle(picture, Shrinking(moved_.data(), picture));
    if (!texture) return;
  }
  Look look = LookOf(list.materials_[item.material].GetKind());
  if (look == Look::TintedPicture) look = !texture ? Look::Flat : white ? Look::Picture : Look::TintedPicture;
  const bool solid = !item.opaque.Empty() && item.opaque.Contains(item.bounds);
  AddQuads(item, index, texture, look, solid, moved_);
}

void Painter::AddText(const DrawList& list, const Item& item, int index) {
  const DrawList::Text& text = list.texts_[item.text];
  const TextData& data = *TextAccess::Of(text.layout);
  const Affine place = Affine{scale_.x, 0, 0, scale_.y, shift_.x, shift_.y} * text.place;
  const float scale = std::sqrt(std::abs(place.Determinant()));
  if (scale <= 0) return;
  const float drawn = LetterScale(scale, scale_.y), pixels = data.size * drawn;
  // At rest, each letter's pixels fall on the screen's.
  const bool exact = drawn == scale && place.b == 0 && place.c == 0 && place.a > 0 && place.d > 0;
  const auto round = [](Vec2 v) { return Vec2{std::round(v.x), std::round(v.y)}; };
  const Vec2 origin = round(place.Shift());

  unsigned texture = 0;
  const Look look = LookOf(list.materials_[item.material].GetKind());
  moved_.clear();
  const auto flush = [&] {
    AddQuads(item, index, texture, look, false, moved_);
    moved_.clear();
  };
  const auto quad = [&](unsigned from, const Rect& area, const Affine& to, const Rect& uv, uint32_t color) {
    if (from != texture) flush();
    texture = from;
    moved_.insert(moved_.end(), {{to.Apply({area.x, area.y}), {uv.x, uv.y}, color},
                                 {to.Apply({area.Right(), area.y}), {uv.Right(), uv.y}, color},
                                 {to.Apply({area.Right(), area.Top()}), {uv.Right(), uv.Top()}, color},
                                 {to.Apply({area.x, area.Top()}), {uv.x, uv.Top()}, color}});
  };
  const TextStyle& style = data.style;
  const auto letters = [&](Vec2 shift, float outline, const Color* flat) {
    for (const TextGlyph& letter : data.glyphs) {
      if (!letter.face || letter.letter >= text.letters) continue;
      const Glyphs::Glyph& glyph = glyphs_.Get(*letter.face, letter.glyph, pixels, letter.thicken, outline * drawn);
      if (glyph.page < 0) continue;
      const uint32_t color = Premultiplied((flat ? *flat : letter.colored ? letter.color : style.color) * text.tint);
      const unsigned page = TextureAccess::Handle(*glyphs_.Page(glyph.page));
      const Vec2 at = letter.place + shift;
      if (exact) {
        const Vec2 corner = origin + round(at * scale) + glyph.shift;
        quad(page, {corner.x, corner.y, glyph.size.x, glyph.size.y}, {}, glyph.uv, color);
      } else {
        const float k = 1 / drawn;
        quad(page, {at.x + glyph.shift.x * k, at.y + glyph.shift.y * k, glyph.size.x * k, glyph.size.y * k}, place,
             glyph.uv, color);
      }
    }
  };
  if (style.shadow != Vec2{} && style.shadowColor.a > 0) letters(style.shadow, style.outline, &style.shadowColor);
  if (style.outline > 0 && style.outlineColor.a > 0) letters({}, style.outline, &style.outlineColor);
  letters({}, 0, nullptr);
  for (const TextGlyph& letter : data.glyphs) {
    if (!letter.sprite || !letter.sprite->texture || letter.letter >= text.letters) continue;
    const Sprite& sprite = *letter.sprite;
    const Vec2 k = letter.area.Size() / 1.1f;  // a little air on both sides
    const Rect whole{letter.area.x + (letter.area.width - k.x) / 2, letter.area.y, k.x, k.y};
    const Vec2 grow{whole.width / sprite.size.x, whole.height / sprite.size.y};
    quad(TextureAccess::Handle(*sprite.texture),
         {whole.x + sprite.trimmed.x * grow.x, whole.y + sprite.trimmed.y * grow.y, sprite.trimmed.width * grow.x,
          sprite.trimmed.height * grow.y},
         place, sprite.uv, Premultiplied(text.tint));
  }
  flush();
}

// How much is drawn the quick way from this batch on, until something isn't.
float Painter::QuickArea(size_t batch) const {
  float area = 0;
  for (; batch < batchCount_ && batches_[batch].quick; ++batch) area += AreaOf(batches_[batch].vertices);
  return area;
}

void Painter::Submit(const DrawList& list) {
  all_.clear();
  for (size_t i = 0; i < batchCount_; ++i)
    all_.insert(all_.end(), batches_[i].vertices.begin(), batches_[i].vertices.end());
  if (context_ != gl::Context()) {
    context_ = gl::Context();
    indexedQuads_ = 0;
    glGenBuffers(1, &vertexBuffer_);
    glGenBuffers(1, &indexBuffer_);
    // A material reads this where a shape has no picture; left empty, it would turn the shape black.
    const uint32_t white = 0xffffffff;
    glBindTexture(GL_TEXTURE_2D, 0);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &white);
  }
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
  glBufferData(GL_ARRAY_BUFFER, ptrdiff_t(all_.size() * sizeof(Vertex)), all_.data(), GL_STREAM_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
  const uint32_t quads = uint32_t(all_.size() / 4);
  if (quads > indexedQuads_) {
    indexedQuads_ = std::max(quads, 4096u) * 2;
    std::vector<uint32_t> indexes;
    for (uint32_t i = 0; i < indexedQuads_; ++i)
      for (uint32_t corner : {0, 1, 2, 0, 2, 3}) indexes.push_back(i * 4 + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, ptrdiff_t(indexes.size() * 4), indexes.data(), GL_STATIC_DRAW);
  }
  glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), reinterpret_cast<void*>(offsetof(Vertex, position)));
  glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), reinterpret_cast<void*>(offsetof(Vertex, uv)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), reinterpret_cast<void*>(offsetof(Vertex, color)));
  for (unsigned i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

  size_t first = 0;
  bool quick = batchCount_ > 0 && batches_[0].quick;
  for (size_t i = 0; i < batchCount_; ++i) {
    const Batch& batch = batches_[i];
    if (batch.quick != quick && (!batch.quick || QuickArea(i) > worthFlushing)) {
      glFlush();
      quick = batch.quick;
    }
    const Shader& shader = UseShader(batch.look, float(width_), float(height_));
    if (shader.values >= 0) {
      std::array<float, 8> values = list.materials_[batch.material].Values();
      if (batch.look == Look::SoftHole) {  // its places are the canvas's
        values[0] = values[0] * scale_.x + shift_.x, values[1] = values[1] * scale_.y + shift_.y;
        values[2] *= scale_.x, values[3] *= scale_.y, values[4] *= scale_.y;
      }
      glUniform4fv(shader.values, 2, values.data());
    }
    glBindTexture(GL_TEXTURE_2D, batch.texture);
    batch.solid ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
    const size_t end = first + batch.vertices.size() / 4;
    while (first < end) {
      const size_t count = std::min<size_t>(quadsAtOnce, end - first);
      glDrawElements(GL_TRIANGLES, int(count * 6), GL_UNSIGNED_INT, reinterpret_cast<void*>(first * 24));
      first += count;
    }
  }
  effort_.batches = int(batchCount_);
  effort_.quads = int(quads);
}

bool Painter::Paint(const DrawList& list, const RenderTarget& target, const Rect& part, Seen* seen, bool clear) {
  const DrawingTime counted;
  width_ = target.Width(), height_ = target.Height();
  columns_ = (width_ + tileSize - 1) / tileSize, rows_ = (height_ + tileSize - 1) / tileSize;
  scale_ = {float(width_) / part.width, float(height_) / part.height};
  shift_ = -part.Min() * scale_;
  TextureAccess::Expect(list.textures_);
  if (!FindChanges(list, seen, clear)) return false;
  MergeChanges();

  glyphs_.Tidy();
  batchCount_ = 0;
  drawn_.resize(marks_.size());
  for (auto& drawn : drawn_) drawn.clear();
  if (clear) {
    // Black first, where nothing opaque comes later.
    Item floor;
    floor.bounds = floor.clip = part;
    const Rect whole{0, 0, float(width_), float(height_)};
    const uint32_t black = seen ? 0xff000000 : 0;
    const Vertex corners[] = {{{0, 0}, {}, black},
                              {{whole.width, 0}, {}, black},
                              {{whole.width, whole.height}, {}, black},
                              {{0, whole.height}, {}, black}};
    AddQuads(floor, -1, 0, Look::Flat, true, corners);
  }
  for (int i = 0; i < int(list.items_.size()); ++i) {
    const Item& item = list.items_[i];
    item.text ? AddText(list, item, i) : AddShape(list, item, i);
  }
  if (!target.UseForDrawing()) return false;
  Submit(list);
  return true;
}

}  // namespace engine
