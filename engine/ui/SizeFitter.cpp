/*
 * Gives its object the preferred size in directions that are switched on, cut at `most_`, and no
 * size in others.
 */
#include "engine/ui/SizeFitter.h"

#include "engine/types/Type.h"

namespace engine {

REGISTER_COMPONENT(SizeFitter);

std::optional<float> SizeFitter::OwnSize(Axis axis) const {
  if (!(axis == Axis::X ? width_ : height_)) return {};
  const float wanted = DemandOf(Object(), axis).preferred, most = Along(most_, axis);
  return most > 0 ? std::min(wanted, most) : wanted;
}

}  // namespace engine
