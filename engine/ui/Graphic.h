#pragma once
#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace engine {

class DrawList;

// Where and how a graphic is to draw itself.
struct Painting {
  DrawList& list;
  Affine toCanvas;    // from the graphic's own units to canvas units
  Color tint;         // what groups above it make of its colours: mostly fading
  uint32_t stamp;     // while this stays the same, so do place, size and toCanvas: keep what was built for it
};

// A component that shows something within its object's rectangle and may be touched there: pictures, texts, figures,
// particles.
class Graphic : public Component {
 public:
  virtual void Draw(const Painting& painting) = 0;
  // Whether a touch at this point, in own units around the pivot, meets it. Asked only inside of its rectangle.
  virtual bool Hit(Vec2) const { return true; }

  Color color;
  bool touchable = true;
};

}  // namespace engine
