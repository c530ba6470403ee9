#include "engine/render/DrawList.h"

#include "engine/core/Log.h"

namespace engine {

void DrawList::Clear() {
  items_.clear();
  vertices_.clear();
  textures_.resize(1);
  materials_.resize(1);
  texts_.resize(1);
  if (clips_.size() > 1) Log::Warning("A clip rectangle was never popped");
  clips_.resize(1);
}

uint32_t DrawList::MaterialIndex(const Material& material) {
  if (material == Material()) return 0;
  const auto found = std::find(materials_.rbegin(), materials_.rend(), material);
  if (found != materials_.rend()) return uint32_t(materials_.rend() - found - 1);
  materials_.push_back(material);
  return uint32_t(materials_.size() - 1);
}

void DrawList::Add(const Shape& shape, const Material& material) {
  if (shape.vertices.empty()) return;
  Vec2 low = shape.vertices[0].position, high = low;
  uint32_t colors = 0;
  for (const Vertex& vertex : shape.vertices) {
    low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y)};
    high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y)};
    colors |= vertex.color;
  }
  Item item;
  item.bounds = Rect{low.x, low.y, high.x - low.x, high.y - low.y}.Cut(Clip());
  if (colors == 0 || item.bounds.Empty()) return;
  item.clip = Clip();
  item.firstVertex = uint32_t(vertices_.size());
  item.vertexCount = uint32_t(shape.vertices.size());
  vertices_.insert(vertices_.end(), shape.vertices.begin(), shape.vertices.end());

  const Material::Kind kind = material.GetKind();
  if (kind == Material::WebLock) {
    // The web hangs in the image's own corners; its shader finds them in place of the colour.
    for (auto vertex = vertices_.begin() + item.firstVertex; vertex != vertices_.end(); ++vertex) {
      const Vec2 at =
          (vertex->position - low) * Vec2{255 / std::max(high.x - low.x, 1e-3f), 255 / std::max(high.y - low.y, 1e-3f)};
      vertex->color = (vertex->color & 0xff000000) | uint32_t(at.x + 0.5f) | uint32_t(at.y + 0.5f) << 8;
    }
  }
  if (kind == Material::Additive) {
    // Premultiplied light without any cover of its own is just added.
    for (auto vertex = vertices_.begin() + item.firstVertex; vertex != vertices_.end(); ++vertex)
      vertex->color &= 0xffffff;
  } else {
    item.material = MaterialIndex(material);
    if (kind == Material::Normal || kind == Material::Grey) item.opaque = shape.opaque.Cut(Clip());
  }
  if (shape.texture) {
    if (textures_.back() != shape.texture) textures_.push_back(shape.texture);
    item.texture = uint32_t(textures_.size() - 1);
  }
  items_.push_back(item);
}

void DrawList::Add(const TextLayout& text, const Affine& place, const Color& tint, const Material& material,
                   int letters) {
  if (tint.a <= 0 || letters <= 0) return;
  Item item;
  const Rect ink = text.Ink();
  if (ink.Empty()) return;
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (Vec2 corner :
       {Vec2{ink.x, ink.y}, Vec2{ink.Right(), ink.y}, Vec2{ink.x, ink.Top()}, Vec2{ink.Right(), ink.Top()}}) {
    const Vec2 at = place.Apply(corner);
    low = {std::min(low.x, at.x), std::min(low.y, at.y)};
    high = {std::max(high.x, at.x), std::max(high.y, at.y)};
  }
  item.bounds = Rect{low.x, low.y, high.x - low.x, high.y - low.y}.Cut(Clip());
  if (item.bounds.Empty()) return;
  item.clip = Clip();
  item.material = material.GetKind() == Material::Additive ? 0 : MaterialIndex(material);
  item.text = uint32_t(texts_.size());
  texts_.push_back({text, place, tint, letters});
  items_.push_back(item);
}

void DrawList::PushClip(const Rect& area) { clips_.push_back(Clip().Cut(area)); }

void DrawList::PopClip() {
  if (clips_.size() > 1)
    clips_.pop_back();
  else
    Log::Warning("More clip rectangles were popped than pushed");
}

}  // namespace engine
