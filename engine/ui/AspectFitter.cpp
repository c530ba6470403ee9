/*
 * Works out an object's size along one axis from its width-to-height ratio and either its own
 * other side or its parent. No size is given for a ratio of 0 or less, or for the axis that the
 * mode leaves free.
 */
#include "engine/ui/AspectFitter.h"

#include "engine/types/Type.h"

namespace engine {

REGISTER_COMPONENT(AspectFitter);

std::optional<float> AspectFitter::OwnSize(Axis axis) const {
  if (ratio_ <= 0) return {};
  const Vec2 size = Object().Size(), parent = Object().Parent()->Size();
  switch (mode_) {
    case AspectMode::HeightFromWidth:
      if (axis == Axis::Y) return size.x / ratio_;
      return {};
    case AspectMode::WidthFromHeight:
      if (axis == Axis::X) return size.y * ratio_;
      return {};
    case AspectMode::FitInside:
    case AspectMode::FillOver: {
      const bool wide = parent.x > parent.y * ratio_;  // the parent is wider than this object's shape
      // With a parent of 200 by 100 and ratio 1, FitInside goes by height and gives 100 by 100,
      // FillOver 200 by 200.
      const bool byHeight = wide == (mode_ == AspectMode::FitInside);
      const float width = byHeight ? parent.y * ratio_ : parent.x;
      return axis == Axis::X ? width : width / ratio_;
    }
  }
  return {};
}

}  // namespace engine
