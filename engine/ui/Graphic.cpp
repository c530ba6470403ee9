#include "engine/ui/Graphic.h"

#include "engine/core/SceneObject.h"

namespace engine {

Rect Graphic::Area() const { return Object().LocalRect(); }

}  // namespace engine
