#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/types/Record.h"

namespace engine {

class DrawList;

// Where and how a graphic is to draw itself.
struct Painting {
  DrawList& list;
  Affine toCanvas;  // from the graphic's own units to canvas units
  Color tint;       // what groups above it make of its colours: mostly fading
  uint32_t stamp;   // while this stays the same, so do place, size and toCanvas: keep what was built for it
};

// A component that shows something within its object's rectangle and may be touched there: pictures, texts, figures,
// particles.
class Graphic : public Component {
 public:
  RECORD(Graphic)

  virtual void Draw(const Painting& painting) = 0;
  // Whether a touch at this point, in own units around the pivot, meets it. Asked only inside of its area.
  virtual bool Hit(Vec2) const { return true; }
  // Where it is, in own units: its object's rectangle.
  virtual Rect Area() const;
  // The size it would like to have at a given width (0: unlimited). Layouts ask for it.
  virtual Vec2 PreferredSize(float /*width*/) const { return {}; }

  FIELD(color, Color);
  FIELD(touchable, bool) = true;
  // Both set it apart from its neighbours: into another layer, or this much above the rest of its canvas.
  FIELD(layer, std::string);
  FIELD(order, int) = 0;

 protected:
  friend class SceneWalk;
  // For those that may draw outside of their area. Others are left out as soon as their area is out of sight.
  bool overflows_ = false;
};

}  // namespace engine
