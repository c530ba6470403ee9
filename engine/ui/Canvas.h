#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/types/Record.h"

namespace engine {

// What is below it is part of the screen, not of the world that cameras look at, and is sorted by this layer and order.
// A canvas on a canvas changes nothing unless it asks for an order of its own. All of it may be set while hidden.
// Switched off, it hides everything on it, which yet stays active.
//
// A canvas that is parked more than a screen's width or height outside of the picture is left out as a whole.
class Canvas : public Component {
 public:
  RECORD(Canvas)

  FIELD(layer, std::string);  // none: that of the canvas it is on, or "Default"
  FIELD(order, int) = 0;
  FIELD(ownOrder, bool) = false;
};

}  // namespace engine
