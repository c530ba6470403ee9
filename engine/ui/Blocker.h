#pragma once
#include "engine/ui/Graphic.h"

namespace engine {

// Invisible, but takes touches.
class Blocker : public Graphic {
 public:
  RECORD(Blocker, Graphic)

  void Draw(const Painting&) override {}
};

}  // namespace engine
