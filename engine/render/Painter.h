#pragma once
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/Glyphs.h"
#include "engine/render/Shaders.h"

namespace engine {

class RenderTarget;

// Turns draw lists into as little work for the driver as possible. The picture is looked at in tiles: a tile whose
// contents are the same as last time is left as it is, and what lies wholly behind something opaque isn't drawn at all.
class Painter {
 public:
  using Seen = std::vector<uint64_t>;  // a mark for the contents of each tile

  Painter();
  ~Painter();

  // Draws `part` of the canvas over the whole target. Returns whether anything had to be drawn.
  // With `seen`, only tiles that differ from it are drawn, and it is brought up to date.
  bool Paint(const DrawList& list, const RenderTarget& target, const Rect& part, Seen* seen, bool clear);

  struct Effort {
    int batches = 0, quads = 0, tiles = 0, allTiles = 0;
  };
  const Effort& LastEffort() const { return effort_; }
  const std::vector<Rect>& Changed() const { return areas_; }  // by the last painting, in the target's pixels

 private:
  using Item = DrawList::Item;
  struct Tiles {
    int left, low, right, top;  // inclusive
  };
  struct Drawn {
    Rect bounds;
    int batch;
  };
  struct Batch {
    uint64_t key;
    unsigned texture;
    Look look;
    bool solid;
    bool quick;  // nothing but upright rectangles and simple colouring
    uint32_t material;
    std::vector<Vertex> vertices;
  };

  Rect OnTarget(const Rect& area) const {
    return {area.x * scale_.x + shift_.x, area.y * scale_.y + shift_.y, area.width * scale_.x, area.height * scale_.y};
  }
  Tiles TilesOf(const Rect& onTarget) const;
  uint64_t Mark(const DrawList& list, const Item& item) const;
  void MarkTiles(const Rect& area, int index, uint64_t mark);
  bool FindChanges(const DrawList& list, Seen* seen, bool clear);
  void MergeChanges();
  void AddShape(const DrawList& list, const Item& item, int index);
  void AddText(const DrawList& list, const Item& item, int index);
  void AddQuads(const Item& item, int index, unsigned texture, Look look, bool solid, std::span<const Vertex> vertices);
  Batch& BatchFor(const Rect& bounds, unsigned texture, Look look, bool solid, bool quick, uint32_t material);
  float QuickArea(size_t batch) const;
  void Submit(const DrawList& list);

  Glyphs glyphs_;
  Effort effort_;
  Vec2 scale_, shift_;  // from the canvas to the target's pixels
  int width_ = 0, height_ = 0, columns_ = 0, rows_ = 0;

  // For each tile: the mark of its contents, the last item that hides all before it, whether it must be drawn, and what
  // has been drawn on it.
  std::vector<uint64_t> marks_;
  std::vector<int> ground_;
  std::vector<uint8_t> changed_;
  std::vector<std::vector<Drawn>> drawn_;
  std::vector<Rect> areas_;  // the changed tiles, as few rectangles

  std::vector<Batch> batches_;
  size_t batchCount_ = 0;  // the rest keep their memory for later frames
  std::vector<Vertex> moved_, cut_, all_;
  unsigned vertexBuffer_ = 0, indexBuffer_ = 0, context_ = 0;
  uint32_t indexedQuads_ = 0;
};

}  // namespace engine
