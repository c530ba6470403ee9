#include "engine/ui/SizeFitter.h"

#include "engine/types/Type.h"

namespace engine {

REGISTER_COMPONENT(SizeFitter);

std::optional<float> SizeFitter::OwnSize(Axis axis) const {
  if (!(axis == Axis::X ? width_ : height_)) return {};
  return DemandOf(Object(), axis).preferred;
}

}  // namespace engine
