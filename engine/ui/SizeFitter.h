#pragma once
#include "engine/ui/Layout.h"

namespace engine {

// Makes its object as large as its text, picture or children ask for.
class SizeFitter : public Layout {
 public:
  RECORD(SizeFitter, Layout)

  void SetFit(bool width, bool height) { Change(width_, width), Change(height_, height); }
  void SetMost(Vec2 size) { Change(most_, size); }

 protected:
  std::optional<float> OwnSize(Axis axis) const override;

 private:
  FIELD(width_, bool) = false;
  FIELD(height_, bool) = false;
  FIELD(most_, Vec2);  // no larger than that; 0: unlimited
};

}  // namespace engine
